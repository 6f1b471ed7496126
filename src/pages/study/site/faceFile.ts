import type { GuestCall } from '~/local/site/types'
import { storeOf } from '~/local/site/store'

/** Faces on file for study and exams, by member: the picture's text. The sample company knows a face by its very picture, as the simulated phone's camera always takes the same. */
export const facesOf = ({ state }: Pick<GuestCall, 'state'>): Map<string, string> =>
  state('studyFaces', () => new Map<string, string>())

/** A photo that was stored before, by its id or its address; nothing where there is none. */
export function photoOf(call: Pick<GuestCall, 'state'>, named: string): string | undefined {
  const { records, bytesOf } = storeOf(call)
  const file =
    records.get(named) ?? [...records.values()].find(({ path }) => path && decodeURIComponent(named).includes(path))
  return file && bytesOf(file).toString('base64')
}
