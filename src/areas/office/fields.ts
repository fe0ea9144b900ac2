import { fieldsWithColons, type Field } from '@/records'

/** The fields as the office's change forms have them: a colon ends each label, and none carries a star. */
export const toChange = (fields: Field[]): Field[] =>
  fieldsWithColons(fields).map((field) => ('label' in field ? { ...field, mark: false } : field))
