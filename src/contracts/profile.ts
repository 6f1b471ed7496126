declare module '@/common/dispatch' {
  interface Actions {
    /** The signed-in member's own record. */
    getMemberDetail: () => Promise<{ id: string; fullName: string; memberDetail?: { headPortraitPath?: string } }>
    /** Saves head picture (the stored file's id) and summary. */
    setPersonMessage: (profile: { headPortrait: string; summary: string }) => Promise<void>
    /** True while the approval still waits for this member. */
    ifExistTask: (approval: { processinessId: string; userId: string }) => Promise<boolean>
    /** A setting of the personal centre as JSON text, such as "APP_USER_CENTER_CONFIG". */
    personalCenterConfig: (query: { key: string }) => Promise<{ value: string }>
    /** Deletes a knowledge item that the member has uploaded. */
    delProfileKnowledge: (knowledgeId: string) => Promise<void>
  }
}

export {}
