#pragma once
#include "platform/base/geometry.h"

namespace platform {

// Position, rotation and scale together with their matrix. Values read back as they were set; the other representation
// is derived lazily.
class Transform {
public:
    double x() const { return matrix_.x; }
    double y() const { return matrix_.y; }
    double rotation() const { return parts().rotation; }
    double scaleX() const { return parts().scaleX; }
    double scaleY() const { return parts().scaleY; }
    const Matrix& matrix() const {
        if (!matrixValid_) compose();
        return matrix_;
    }

    // The setters ignore non-finite values and return whether anything changed.
    bool setPosition(Point);
    bool setRotation(double);
    bool setScale(double x, double y);
    bool setMatrix(const Matrix&);

private:
    struct Parts {
        double rotation = 0, scaleX = 1, scaleY = 1;
        double skew = 0; // The shear of the y axis in degrees, which only `setMatrix` can introduce.
    };
    const Parts& parts() const {
        if (!partsValid_) decompose();
        return parts_;
    }
    void compose() const;
    void decompose() const;

    mutable Matrix matrix_; // The translation is always up to date.
    mutable Parts parts_;
    mutable bool matrixValid_ = true, partsValid_ = true;
};

} // namespace platform
