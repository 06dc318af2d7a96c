/*
 * Builds, searches and renews a tree of scene objects. Each object owns its children and holds a
 * plain pointer to its parent, which adopt sets. Paths are taken apart one name at a time, and
 * every further name is handled by the child that the last one led to. Adding an object stamps it
 * with the current World's time, so a World must be running.
 */
#include "Engine/Scene.h"

#include <cmath>
#include <utility>

#include "Engine/World.h"

namespace tables {

namespace {

// The first name of a path, and what follows it.
std::pair<std::string_view, std::string_view> split(std::string_view path) {
    // "a/b/c" gives "a" and "b/c"; without a slash the rest is empty, which ends the recursion in
    // add and find.
    const auto slash = path.find('/');
    return slash == path.npos ? std::pair(path, std::string_view())
                              : std::pair(path.substr(0, slash), path.substr(slash + 1));
}

}  // namespace

void Component::renew() const {
    if (object_) {
        object_->renew();
    }
}

// Never at the same time twice.
void SceneObject::renew() {
    // A second renewal at the same clock time takes the next larger double, so that Touch::lasts,
    // which compares stamps for equality, can tell them apart.
    since_ = std::max(World::current().scheduler.now(), std::nextafter(since_, HUGE_VAL));
}

SceneObject& SceneObject::add(std::string_view path, Vector3 position) {
    const auto [first, rest] = split(path);
    if (!rest.empty()) {
        // Only objects on the way are reused. The last name always makes a new child, even beside
        // one of the same name, and it alone gets the position.
        const auto way = find(first);
        return (way ? *way : add(first)).add(rest, position);
    }
    adopt(std::make_unique<SceneObject>(std::string(first)));
    children_.back()->localPosition = position;
    return *children_.back();
}

void SceneObject::adopt(std::unique_ptr<SceneObject> child) {
    child->parent_ = this;
    child->renew();
    children_.push_back(std::move(child));
}

void SceneObject::destroy() {
    if (parent_) {
        // This frees the object itself, so nothing of it may be used afterwards.
        std::erase_if(parent_->children_, [this](const auto& child) { return child.get() == this; });
    }
}

Vector3 SceneObject::position() const {
    if (!parent_) {
        return localPosition;
    }
    // A child at x 10 below a parent at x 100 with scale 2 lies at 100 + 10 * 2 = 120.
    const auto& scale = parent_->localScale;
    return parent_->position() +
           Vector3{localPosition.x * scale.x, localPosition.y * scale.y, localPosition.z * scale.z};
}

Ref<SceneObject> SceneObject::find(std::string_view path) {
    if (path.empty()) {
        return ref();
    }
    const auto [first, rest] = split(path);
    // Siblings may share a name: where the first lacks the rest of the path, the next is tried.
    for (const auto& child : children_) {
        if (child->name == first) {
            if (auto found = child->find(rest)) {
                return found;
            }
        }
    }
    return {};
}

std::string SceneObject::path() const {
    // The root's name is left out, so the result has the form that find takes when called on the
    // root.
    const bool top = !parent_ || !parent_->parent_;
    return top ? name : parent_->path() + "/" + name;
}

}  // namespace tables
