declare module '@/common/dispatch' {
  interface Actions {
    /** Loads an article for its page "/artical-detail/<id>", which shows it at once. */
    'knowledgeOperation/getArticleDetailData': (article: { id: string }) => Promise<{ id: string }>
    /** Whether the area is open to members, and shows communities (1). */
    shareAcountsHotApi: () => Promise<{ knowledgeOpenStatus?: number; knowledgeCircleShowSwitch?: number }>
  }
}
export {}
