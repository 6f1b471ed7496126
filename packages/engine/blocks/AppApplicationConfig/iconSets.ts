/** Folders of ready icons, each with the same pictures in a look of its own. */
export const ICON_SETS = [
  'block-icons',
  'block-icons2',
  'color-icons',
  'color-icons2',
  'dark-icons',
  'menu-icons',
  'Neomorphism-icons',
  'authentication-icon',
] as const
const NAMES = [
  'bell',
  'live',
  'gift',
  'check-circle',
  'location',
  'send',
  'course',
  'video',
  'clock',
  'calendar',
  'trophy',
  'heart',
  'star',
  'medal',
  'question',
  'certificate',
]

export const iconsOf = (primarykey: string): { id: string; path: string }[] =>
  NAMES.map((name) => ({ id: name, path: `/engine/images/application-icons/${primarykey}/${name}.svg` }))
