type Params = Record<string, unknown>
const params = () => (history.state as { params?: Params } | null)?.params

/**
 * For what the page in front was handed in a store: it is kept with the page's place in the history. A page that is
 * loaded anew finds it there, and so does its member after a sign-in that had run out.
 */
export const keepWithPage = (name: string, value: object | undefined): void =>
  history.replaceState(
    { ...history.state, params: { ...params(), [name]: value && JSON.parse(JSON.stringify(value)) } },
    '',
  )
export const keptWithPage = <T>(name: string): T | undefined => params()?.[name] as T | undefined
