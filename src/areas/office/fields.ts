import { fieldsWithColons, type Field } from '@/records'

/** Adapts fields for the office's change forms, where every label ends in a colon and none has a star. */
export const toChange = (fields: Field[]): Field[] =>
  fieldsWithColons(fields).map((field) => ('label' in field ? { ...field, mark: false } : field))
