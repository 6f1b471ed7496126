declare module '@/common/dispatch' {
  interface Actions {
    /** The member's own rating of a course or a competition work, 0 to 10; empty when there is none. */
    componentsScore: (businessId: string) => Promise<{ score: number } | null | undefined>
    /** Resolves with the new average. Code 80019: the time for ratings is over. */
    componentsScoreSubmit: (rating: {
      businessId: string
      score: number
      businessType: number
    }) => Promise<{ avgScore: number } | null | undefined>
    componentsScoreSubmitMatch: (rating: {
      processWorksId: string
      score: number
    }) => Promise<{ memberAvgScore: number } | null | undefined>
  }
}

export {}
