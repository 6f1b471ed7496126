/** A section of an organisation's home as administrators set it up. */
export interface HomeModule {
  id: string
  /** What kind of section it is. */
  moduleCode: string
  title?: string
  /** Settings as JSON text; for the navigation its entries. */
  regionCode?: string
  /** The look. */
  componentsStyle?: number | string
  /** "0" courses, "2" subjects. */
  type?: number | string
  /** 1: the whole company. */
  companyType?: number | string
  dataRange?: number | string
  [field: string]: unknown
}

export interface HomeBanner {
  id: string
  appImagePath: string
  /** What a tap opens: a page of the app or an outside address. */
  link?: string
  [field: string]: unknown
}

export interface HomeNavEntry {
  code: string
  name: string
  i18nKey?: string
  /** Class of an icon, or a picture. */
  img?: string
}

/** A branch's home. */
export interface BranchEntry {
  id: string
  name: string
  logoPath?: string
}
