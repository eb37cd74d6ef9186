#include "engine/base/fields.h"
