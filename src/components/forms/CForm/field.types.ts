/** What tells a screen reader about the state of a field. */
export interface FieldAria {
  'aria-invalid'?: boolean
  'aria-required'?: boolean
  'aria-describedby'?: string
}
