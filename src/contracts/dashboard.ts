declare module '@/common/dispatch' {
  interface Actions {
    /** Loads a data board for its page "/dashIndex/<key>". */
    dashTemplate: (dashboardIdR: string) => Promise<void>
  }
}

export {}
