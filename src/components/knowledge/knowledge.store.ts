import { defineStore } from 'pinia'
import { useHomeStore } from '@/common/stores/home/home.store'
import '@/common/stores/pinia'
import type { KnowledgeInfo } from '@/contracts/knowledge'
import type { UploadedFile } from '@/contracts/media'

export interface KnowledgeTag {
  id: string
  name: string
}
/** What the form of a new or edited item holds while its pages are open. */
export interface NewKnowledge {
  /** Of the item that is edited; a new one has none. */
  id: string
  name: string
  /** Points that a download costs. */
  score: number
  /** Plain text. */
  description: string
  tags: KnowledgeTag[]
  /** 0: everybody, 1: the member's organisation. */
  range: number
  resource?: Partial<UploadedFile>
  resourceId: string
  categoryId: string
  categoryName: string
  /** Stored path of a picture. */
  cover: string
}

export const emptyKnowledge = (): NewKnowledge => ({
  id: '',
  name: '',
  score: 0,
  description: '',
  tags: [],
  range: 0,
  resourceId: '',
  categoryId: '',
  categoryName: '',
  cover: '',
})

export const useKnowledgeStore = defineStore('knowledge', {
  state: () => ({
    /** The rows of the list that an item was opened from. */
    knowledgeList: [] as KnowledgeInfo[],
    newKnowledge: emptyKnowledge(),
    /** The tags that are being chosen for it; they are its own once they are saved. */
    tabelItems: [] as KnowledgeTag[],
    /** Goes up when the member has added, changed or deleted an item: lists that stand behind load again. */
    changes: 0,
  }),
  getters: {
    knowledgeTabelItemsSet: (state) => new Set(state.tabelItems.map(({ id }) => id)),
  },
  actions: {
    SET_NEW_KNOWLEDGE(record: NewKnowledge) {
      this.newKnowledge = record
    },
    /** An upload begins a new item: of one that was edited and given up nothing may be left. */
    SET_NEW_KNOWLEDGE_RESOURCE(resource: UploadedFile) {
      const name = (resource.filename ?? '').replace(/\.\w+$/, '')
      this.newKnowledge = { ...emptyKnowledge(), name, resource, resourceId: resource.id }
    },
  },
})

export interface RowPlace {
  /** "searchList": what a search has found. */
  key?: string
  index?: number | string
}
/** The row that an item was opened from: what happens to the item shows there at once. */
export function rowBehind({ key, index }: RowPlace, id: string): Partial<KnowledgeInfo> | undefined {
  if (index === undefined) return undefined
  const rows = (
    key === 'searchList' ? useHomeStore().homeKnowledgeList : useKnowledgeStore().knowledgeList
  ) as Partial<KnowledgeInfo>[]
  const row = rows[Number(index)]
  return row?.id === id ? row : undefined
}
