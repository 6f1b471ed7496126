import type { GuestCall } from './types'

/** Members who have to choose a password of their own: only they may set one without the old one. */
export const passwordsDue = ({ state }: Pick<GuestCall, 'state'>): Set<string> => state('passwordsDue', () => new Set())
