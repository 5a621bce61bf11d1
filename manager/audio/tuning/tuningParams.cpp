#include "manager/audio/tuning/tuningParams.h"

CAudioParameter::CAudioParameter(BlockType blockType) : type(blockType) {
    for (const Field& field : fieldsOf(type)) {
        const bool startsEmpty = field.form == Field::STEPS || field.form == Field::COEFFICIENTS;
        m_values.emplace_back(startsEmpty ? 0 : field.form == Field::WORDS ? field.length : 1, field.initial);
    }
}
