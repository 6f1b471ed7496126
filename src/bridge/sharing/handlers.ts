/*
 * Offers `shareApi` to native hosts alone, imported when it is called.
 */
import type { HostHandlers } from '../hosts/hosts'

export default { native: { shareApi: () => import('./shareApi') } } satisfies HostHandlers
