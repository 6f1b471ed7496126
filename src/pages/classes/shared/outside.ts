import type { RouteLocationNormalized } from 'vue-router'

/** Classes that are opened from outside show reduced pages; their routes are named "out…". */
export const isFromOutside = ({ name }: Pick<RouteLocationNormalized, 'name'>): boolean =>
  String(name).startsWith('out')
