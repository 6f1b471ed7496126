export interface Allowance {
  /** Works that the member has handed in, and may hand in. */
  uploadedNum?: number
  worksMaxNum?: number | null
}
/** Nothing told: no limit. */
export const isTooMany = ({ uploadedNum, worksMaxNum }: Allowance, chosen: number): boolean =>
  uploadedNum != null && worksMaxNum != null && uploadedNum + chosen > worksMaxNum
