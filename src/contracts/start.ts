declare module '@/common/dispatch' {
  interface Actions {
    /** Reads the member's last sign-in at the server, at start and on every return to the app. */
    getLoginRecord: () => Promise<void>
    /** Asks whether the password must be changed, and opens the window for it. */
    getPswUpdateWindow: () => Promise<void>
  }
}

export {}
