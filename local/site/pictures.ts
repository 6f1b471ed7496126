/*
 * Gives sample data its pictures by name or by number. All names go into one list, 21 webp files
 * first and then 47 svg drawings, and both exports look up a place in it, so an id and a path made
 * from the same argument belong to the same file.
 */
import { makeId } from './ids'

/** What lies under local/media/pictures; the order gives the ids. */
const landscapes = ['dawn', 'harbour', 'workshop', 'forest', 'circuit', 'desert', 'glacier', 'orchard', 'city', 'river']
const objects = ['meadow', 'night', 'helmet', 'books', 'chart', 'talk', 'robot', 'stage', 'truck', 'lab', 'plan']
const drawings = `
  atlas bag ball band binder blueprint board bolt bowl bulb campus checklist clapper cloud compass cone conveyor cup
  diploma extinguisher factory firstaid flask gift globe headphones holiday lathe magnifier manual megaphone microphone
  mouse path rulers sapling sheet shield stopwatch suitcase summit target team ticket umbrella volume wrench
`
export const pictures = [
  ...[...landscapes, ...objects].map((name) => `${name}.webp`),
  ...drawings
    .trim()
    .split(/\s+/)
    .map((name) => `${name}.svg`),
]

/** A picture by its name, or just any. */
const placeOf = (picture: string | number): number => {
  // Numbers wrap round the 68 files: 70 gives place 2, workshop.webp.
  if (typeof picture === 'number') return picture % pictures.length
  // The dot makes the whole name count: "book" doesn't find books.webp.
  const place = pictures.findIndex((file) => file.startsWith(`${picture}.`))
  if (place < 0) throw new Error(`there is no picture "${picture}"`)
  return place
}
export const pictureId = (picture: string | number): string => makeId('picture', placeOf(picture))
export const picturePath = (picture: string | number): string => `default/M00/pictures/${pictures[placeOf(picture)]}`
