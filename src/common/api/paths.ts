import { joinUrl } from '@/common/settings/settings'
import { settings, urlRoot } from '@/common/settings/site'

/** A service path; the request layer puts the site root before it. */
export const servicePath = (path: string): string => urlRoot + path
/** The same in full, for what doesn't pass the request layer: pictures, frames, the container. */
export const fullAddress = (path: string): string => joinUrl(settings().global.hostName, servicePath(path))
/** Steps up, also behind a slash: some servers take "%2F" for one. */
const NO_ID = /^$|(^|[\\/])\.{1,2}([\\/]|$)/
/**
 * Ids as pieces of a path. They come from links: an empty one, "." or ".." would reach another service. In its place
 * stands what nothing is called, and the service says so.
 */
export const idPath = (...ids: unknown[]): string =>
  ids
    .map((id) => String(id ?? ''))
    .map((id) => (NO_ID.test(id) ? '-' : encodeURIComponent(id)))
    .join('/')
/** An address of the sign-in service. */
export const oauthAddress = (path: string): string => joinUrl(settings().global.oauthUrl, servicePath(path))
