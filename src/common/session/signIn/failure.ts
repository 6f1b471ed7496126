import { toast } from '@/common/feedback/feedback'
import { errorMessage } from '../errorCodes'

/** The sign-in pages show only what the table has for a code; the server's own words may tell too much to a stranger. */
export const showSignInFailure = (failure: unknown): void => toast(errorMessage(failure, undefined, true), { duration: 3000 })

/** The code of a refusal; 0 for every other failure. */
export const codeOf = (failure: unknown): number => Number((failure as { body?: { errorCode?: unknown } } | null)?.body?.errorCode ?? 0) || 0
