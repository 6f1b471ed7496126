import { joinUrl } from '@/common/settings/settings'
import { settings, urlRoot } from '@/common/settings/site'

/** A service path; the request layer puts the site root before it. */
export const servicePath = (path: string): string => urlRoot + path
/** The same in full, for what doesn't pass the request layer: pictures, frames, the container. */
export const fullAddress = (path: string): string => joinUrl(settings().global.hostName, servicePath(path))
/** An address of the sign-in service. */
export const oauthAddress = (path: string): string => joinUrl(settings().global.oauthUrl, servicePath(path))
