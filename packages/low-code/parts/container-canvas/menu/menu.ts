/** The page that an entry opens. */
export interface MenuCanvasData {
  /** Of the app itself: its path. */
  pageId?: string
  /** The id of a low-code page that the company has made for the entry. */
  canvasData?: string
  default?: boolean
}
export interface MenuItemData {
  key: string
  name: string
  i18nKey?: string
  /** Stored address of an icon. */
  imgPath?: string
  isShow?: boolean
  children?: MenuItemData[]
  canvasData?: MenuCanvasData
  /** It came with the system: it can be hidden, not deleted. */
  default?: boolean
}

export type MenuTarget = { path: string } | { lowCodePage: string }

/** Where an entry leads. Paths stay inside the app, whatever was stored. */
export function targetOf({ canvasData }: MenuItemData): MenuTarget | undefined {
  const { pageId, canvasData: own, default: isBuiltIn } = canvasData ?? {}
  if (own || (pageId && !isBuiltIn)) return { lowCodePage: String(own || pageId) }
  return pageId && /^\/?\w[\w/-]*$/.test(pageId) ? { path: `/${pageId.replace(/^\//, '')}` } : undefined
}

/** The entries that members see; one that is hidden hides those below it. */
export const shownIn = (menu: MenuItemData[] | undefined): MenuItemData[] => (menu ?? []).filter(({ isShow }) => isShow)

/** What stands there first: the first entry that leads somewhere. */
export const firstOf = (menu: MenuItemData[] | undefined): MenuItemData | undefined =>
  shownIn(menu)
    .flatMap((entry) => (entry.children?.length ? shownIn(entry.children) : [entry]))
    .find(targetOf)
