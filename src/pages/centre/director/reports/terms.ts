import type { TestReport } from '../team.api'

type Dimensions = NonNullable<TestReport['dimensions']>
/** One mark for each dimension, 0 where somebody gave none. */
export const marksOf = (dimensions: Dimensions, key: number): number[] =>
  dimensions.map(({ scores }) => scores?.find(({ term }) => term === key)?.score ?? 0)

/** Who gave the marks of a report; each with the colours of its line. */
export const TERMS = [
  { key: 1, name: 'mrl.198059', border: '#1EA4FC', fill: 'rgba(30, 164, 252, 0.20)' },
  { key: 2, name: 'mrl.465366957034704896', border: '#BD89FF', fill: 'rgba(189, 137, 255, 0.20)' },
  { key: 3, name: 'mrl.465366995496472576', border: '#869BFF', fill: 'rgba(134, 155, 255, 0.20)' },
  { key: 4, name: 'mrl.465367037489844224', border: '#F495B7', fill: 'rgba(244, 149, 183, 0.20)' },
  { key: 5, name: 'mrl.465367079919423488', border: '#FFAE48', fill: 'rgba(255, 174, 72, 0.20)' },
  { key: 6, name: 'mrl.367076663881764864', border: '#36C982', fill: 'rgba(54, 201, 130, 0.20)' },
] as const

export const AREAS = [
  { name: 'mrl.465366444784357376', look: 'theme' },
  { name: 'mrl.465366495921311744', look: 'success' },
  { name: 'mrl.465366534815092736', look: 'warn' },
  { name: 'mrl.465366580935659520', look: 'danger' },
] as const
