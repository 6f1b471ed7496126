const table = () => ({
  sponsor: window.sponsor,
  undertake: window.undertake,
  hotline: window.hotline,
  appName: window.companyName || window.corporateIdentity,
})

/** What this edition of the app says about itself. */
export const appInformation = {
  get(key: string): string {
    const value = (table() as Record<string, string | undefined>)[key]
    if (!value) throw new Error(`Key [${key}] is not defined`)
    return value
  },
}
