import { defineStore } from 'pinia'
import { keepStored, readStored } from '@/common/stored'
import '@/common/stores/pinia'
import type { Article, SharerRow, Topic } from './knowledge.types'

export interface StoredPicture {
  id: string
  path: string
}
/** A stored video; where it plays holds the member's token and is never kept. */
export interface ArticleVideo extends StoredPicture {
  size?: number
  configId?: string
  filename?: string
  /** Where it lies on the phone. */
  originLocalPath?: string
}

/** The article that is being written. */
export const emptyArticle = () => ({
  title: '',
  description: '',
  /** The same as it was stored, perhaps with markup. */
  introduction: '',
  content: '',
  contentText: '',
  tags: [] as Topic[],
  sharer: {} as Partial<SharerRow>,
  columnsItem: {} as { id?: string; title?: string },
  /** Whether it costs something though it stands in a paid column: the service's own flag turned round. */
  isPaid: false,
  coverImg: {} as Partial<StoredPicture>,
  videoCover: {} as Partial<StoredPicture>,
  knowledgeCircleVOS: [] as Topic[],
  uploadVideo: {} as Partial<ArticleVideo>,
  /** The account whose stored draft it is, or may become. */
  keptUnder: '',
})

/** As it stood at the last visit: tabs that come and go on a slow line would move under the finger. */
const COMMUNITIES = 'knowledgeCircleOpen'

/** What the pages of the area hand to each other. */
export const useKnowledgeOperationStore = defineStore('knowledgeOperation', {
  state: () => ({
    /** The article that was loaded last: its page shows it at once. */
    articalDetail: undefined as Article | undefined,
    /** Where a card's sound or video stopped, in seconds, by article. */
    savePrevPlayTime: {} as Record<string, number>,
    /** Whether the tenant shows communities. */
    communityIsOpen: readStored(COMMUNITIES, false),
    /** The member has an account to publish under; undefined until the service has said so. */
    isSharer: undefined as boolean | undefined,
    /** The account that the member publishes under. */
    sharer: undefined as SharerRow | undefined,
    articleData: emptyArticle(),
  }),
  actions: {
    SET_ARTICAL_DETAIL(article: Article) {
      this.articalDetail = article
    },
    SET_PLAY_TIME(times: Record<string, number>) {
      Object.assign(this.savePrevPlayTime, times)
    },
    setCommunityIsOpen(isOpen: boolean) {
      this.communityIsOpen = isOpen
      keepStored(COMMUNITIES, isOpen)
    },
    SET_SHARER_FLAG(isSharer: boolean) {
      this.isSharer = isSharer
    },
    SET_SHARER(sharer: SharerRow | undefined) {
      this.sharer = sharer
    },

    SET_KNOWLEDGE_CIRCLE_VOS(communities: Topic[]) {
      this.articleData.knowledgeCircleVOS = communities
    },
    /** Nothing of one article is left for the next. */
    resetArticle() {
      this.articleData = emptyArticle()
    },
  },
})
