const table = (): Record<string, string | undefined> => ({
  sponsor: window.sponsor,
  undertake: window.undertake,
  hotline: window.hotline,
  appName: window.companyName || window.corporateIdentity,
})

/** What this edition of the app says about itself. */
export const appInformation = {
  has: (key: string): boolean => Boolean(table()[key]),
  get(key: string): string {
    const value = table()[key]
    if (!value) throw new Error(`Key [${key}] is not defined`)
    return value
  },
}
