import { textsFor } from '@/common/i18n/i18n'

/** The bridge's texts load beside its code. */
export const withTexts = async <T>(code: Promise<T>): Promise<T> => (await Promise.all([code, textsFor('/src/bridge')]))[0]
