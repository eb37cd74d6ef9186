#pragma once

#include <string>
#include <vector>

#include "engine/layouts/template.h"

namespace engine {

// A child that a class finds by its path rather than through a field.
struct SkeletonChild {
    std::string path;       // "List/Grid"; what lies on the way is made too
    std::string component;  // "" for a plain object
};

// What a field list does not say about a class.
struct SkeletonNotes {
    std::vector<SkeletonChild> children;
    int listCount = 5;  // how many parts a list of them has
    // The template that this class and those derived from it stand in. It has the parts that this class lists itself,
    // and an object "Content" for the others.
    std::string frame;
};

// Stands in the .cpp of a class that needs it, beside COMPONENT.
struct DescribeSkeleton {
    DescribeSkeleton(std::string className, SkeletonNotes notes);
};

// For template names that do not begin with the name of their class.
void nameSkeleton(std::string templateName, std::string className);

// The tag of a tree that was made without a layout.
inline constexpr const char* kSkeletonTag = "Skeleton";

// A plain, tidy arrangement of every widget, list and part that the class behind a template name lists, so that a
// screen can be opened and clicked before anybody has drawn it. None when no class fits the name.
TemplatePtr makeSkeleton(std::string_view templateName);

// The class that the last part of a template's name means, ignoring case: the one called so, or else the longest one
// that the name begins with.
const ComponentType* classForTemplate(std::string_view templateName);

}  // namespace engine
