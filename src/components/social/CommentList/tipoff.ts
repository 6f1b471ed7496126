import type { SaidRecord, TipoffOptions } from '@/contracts/comments'

/** The report's own codes of what is commented on. */
export const converTipoffBusinessType: Readonly<Record<number, number>> = { 1: 3, 2: 4, 3: 2, 4: 5, 6: 6, 8: 8, 9: 9 }

/** What the report dialog is told about a comment ("1") or reply ("2"). */
export function tipoffOptions(
  said: Pick<SaidRecord, 'id' | 'memberId' | 'content'>,
  objectType: '1' | '2',
  { businessId, businessType, title }: { businessId: string; businessType: number; title: string },
): TipoffOptions {
  return {
    businessId,
    businessName: title,
    businessType: converTipoffBusinessType[businessType]!,
    objectType,
    commentId: said.id,
    commentUserId: said.memberId,
    commentContent: said.content,
  }
}
