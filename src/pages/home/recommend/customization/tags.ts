import type { Tag, TagGroup } from '../recommend.types'

/** What the panel of chosen tags needs of the picker. */
export interface TagItem {
  tagList: TagGroup[]
  selectedList: Tag[]
  /** Not empty while the picker shows what was searched for. */
  keyWord: string
  selectTag: (tag: Tag) => void
  selectSearchTag: (tag: Tag) => void
  deleteAllTag: (group: TagGroup) => void
}

/** The first of each value of `key`. */
export const deweight = <T>(list: readonly T[], key: keyof T): T[] =>
  list.filter((entry, at) => list.findIndex((other) => other[key] === entry[key]) === at)

/** The chosen tags under their groups; those whose group is gone stand together at its place. */
export const groupChosen = (chosen: readonly Tag[], groups: readonly TagGroup[]): (TagGroup & { children: Tag[] })[] =>
  deweight(chosen, 'typeId').map(({ typeId = '' }) => ({
    ...(groups.find(({ id }) => id === typeId) ?? { id: typeId, name: '' }),
    children: chosen.filter((tag) => (tag.typeId ?? '') === typeId),
  }))
