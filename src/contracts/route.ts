import type { Component } from 'vue'
import type { RouteRecordRedirectOption } from 'vue-router'

/** Meta of a route record. */
export interface RouteMeta {
  /** Display text or message key. */
  title?: string
  /** In a child of a tab page: the index of its tab. */
  titleKey?: number
  /** The page's instance is kept when it is left and shown again unchanged. */
  keepAlive?: boolean
  /** false: open to guests. */
  auth?: boolean
  /** Where each tenant decides about guests: its home, a page that comes with any open one, a detail of that kind, or one that it names itself. */
  guests?: 'home' | 'page' | 'course' | 'subject' | 'train' | 'named'
  /** The low-code page that stands in for this page when the tenant uses those. */
  paasPageId?: string
  /** "pdf": the page may be zoomed with two fingers. */
  content?: 'pdf'
  notFoundPage?: boolean
  hideSafeArea?: boolean
  /** In the home: the tab draws its own head instead of the frame's. */
  hasOwnHeader?: boolean
  isWrite?: boolean
  /** Set by the app: the folder of the record's area. */
  folder?: string
}

/** One record in an area's list of routes; pages load on first use. */
export interface AreaRoute {
  path: string
  name?: string
  meta?: RouteMeta
  component?: () => Promise<{ default: Component }>
  /** The page stands before the texts are there that all areas share: what it says at first comes with it or with the app. */
  standsAlone?: boolean
  redirect?: RouteRecordRedirectOption
  children?: AreaRoute[]
  props?:
    | boolean
    | Record<string, unknown>
    | ((route: {
        params: Record<string, string | string[]>
        query: Record<string, unknown>
      }) => Record<string, unknown>)
  /** Name of the route, of another area, in whose frame the page shows; the record is left out where that frame is missing. */
  parent?: string
}
