declare module '@/common/dispatch' {
  interface Actions {
    /** A document whose address lies under "api/v1/secure", as a data address. */
    getDocUrl: (address: string) => Promise<string>
  }
}

export {}
