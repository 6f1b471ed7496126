import type { MasteryDegree } from '../coach.types'

/** How well a part of the map is mastered, as the legend lists it. `onCard`: its colour beside text. */
export const DEGREES = [
  { degree: 3, text: 'mrl.527689115450347520', colour: '#1EA4FC', onCard: '#1EA4FC' },
  { degree: 2, text: 'mrl.527689087126212608', colour: '#F5841B', onCard: '#F5841B' },
  { degree: 1, text: 'mrl.527689048660250624', colour: '#D6DFE3', onCard: '#B8B9BA' },
] as const
/** Where nothing was answered yet nothing is mastered. */
export const classOf = (degree?: MasteryDegree): number => {
  const at = DEGREES.findIndex((own) => own.degree === degree)
  return at < 0 ? DEGREES.length - 1 : at
}
