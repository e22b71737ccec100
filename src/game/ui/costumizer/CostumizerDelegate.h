#pragma once

namespace game {

// Lets whoever opens the costumizer adapt it. A delegate must outlive the costumizer.
class CostumizerDelegate {
public:
    virtual bool shouldIncludeCloset() const = 0;
    // Called after the new look has been put on the avatar and saved.
    virtual void playerDidAcceptNewLook() = 0;

protected:
    virtual ~CostumizerDelegate() = default;
};

} // namespace game
