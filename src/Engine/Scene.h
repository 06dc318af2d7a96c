#pragma once

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace tables {

struct Vector3 {
    double x = 0;
    double y = 0;
    double z = 0;
    bool operator==(const Vector3&) const = default;
    Vector3 operator+(const Vector3& other) const { return {x + other.x, y + other.y, z + other.z}; }
};

// A scene that lacks what a screen needs.
class SceneError : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;
};

// Refers to a scene object or component, and knows when that was destroyed. Using a reference to nothing
// throws.
template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(T* target, std::weak_ptr<const void> life) : target_(target), life_(std::move(life)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other)
        : target_(other.target_), life_(other.life_) {}

    explicit operator bool() const { return target_ && !life_.expired(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) {
            throw SceneError("a reference to a missing scene object was used");
        }
        return *target_;
    }
    bool operator==(const Ref& other) const {
        return (*this ? target_ : nullptr) == (other ? other.target_ : nullptr);
    }

  private:
    template <class U>
    friend class Ref;
    T* target_ = nullptr;
    std::weak_ptr<const void> life_;
};

template <class T>
bool IsEngineObjectNil(const Ref<T>& reference) {
    return !reference;
}

class SceneObject;

// What a scene object can do or show; each kind derives from this and has a `type` name.
class Component {
  public:
    Component() = default;
    Component(const Component&) = delete;
    virtual ~Component() = default;
    virtual std::string_view typeName() const = 0;

    SceneObject& object() const { return *object_; }

  protected:
    // What it shows is another thing from now on.
    void renew() const;

  private:
    friend class SceneObject;
    SceneObject* object_ = nullptr;
};

// A named place in the scene's tree, with its components. Positions are in the canvas's units where it lies
// on the 2D layer: 800 units high, origin in the centre, y up.
class SceneObject {
  public:
    explicit SceneObject(std::string objectName) : name(std::move(objectName)) {}
    SceneObject(const SceneObject&) = delete;

    std::string name;
    Vector3 localPosition;
    Vector3 localEulerAngles;
    Vector3 localScale{1, 1, 1};
    int layer = 0;

    void SetActive(bool active) {
        if (active && !active_) {
            renew();
        }
        active_ = active;
    }
    bool activeSelf() const { return active_; }
    bool activeInHierarchy() const { return active_ && (!parent_ || parent_->activeInHierarchy()); }

    // What it shows or asks is another thing from now on, though it may look the same.
    void renew();
    // When the object was last shown or renewed, or one around it.
    double since() const { return parent_ ? std::max(since_, parent_->since()) : since_; }

    SceneObject* parent() const { return parent_; }
    const std::vector<std::unique_ptr<SceneObject>>& children() const { return children_; }
    int childCount() const { return static_cast<int>(children_.size()); }

    // Adds a child; a path adds the objects on its way that don't exist yet.
    SceneObject& add(std::string_view path, Vector3 position = {});
    void adopt(std::unique_ptr<SceneObject> child);
    // Destroys this object with all below it; the scene's root stays.
    void destroy();
    void destroyChildren() { children_.clear(); }
    Vector3 position() const;

    // The object at the path below this one, or nothing.
    Ref<SceneObject> find(std::string_view path);
    Ref<SceneObject> ref() { return {this, life_}; }

    template <class T, class... Args>
    T& addComponent(Args&&... args) {
        auto component = std::make_unique<T>(std::forward<Args>(args)...);
        T& added = *component;
        static_cast<Component&>(added).object_ = this;
        components_.push_back(std::move(component));
        return added;
    }

    template <class T>
    Ref<T> get() {
        for (const auto& component : components_) {
            if (auto* found = dynamic_cast<T*>(component.get())) {
                return {found, life_};
            }
        }
        return {};
    }

    const std::vector<std::unique_ptr<Component>>& components() const { return components_; }
    std::string path() const;

  private:
    bool active_ = true;
    double since_ = 0;
    SceneObject* parent_ = nullptr;
    std::shared_ptr<const void> life_ = std::make_shared<char>();
    std::vector<std::unique_ptr<SceneObject>> children_;
    std::vector<std::unique_ptr<Component>> components_;
};

// Shows or hides a scene object, if it is there.
inline void ChangeGameObjectActive(const Ref<SceneObject>& object, bool visible) {
    if (object) {
        object->SetActive(visible);
    }
}

}  // namespace tables
