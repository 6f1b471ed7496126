/*
 * Toggles the reader's like and changes the given comment itself, but only after the service has
 * accepted. A failed call leaves the comment as it was and ends in a toast; the caller isn't told.
 */
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { submitAction } from '../shared/article.api'
import { ABOUT, type ArticleComment } from '../shared/knowledge.types'

/** Likes a comment, or takes that back; it shows what the service has taken. */
export async function likeComment(comment: ArticleComment): Promise<void> {
  const isLiked = Boolean(comment.isPraise)
  const businessType = ABOUT.comment
  try {
    await submitAction({ businessId: comment.id, actionType: 0, businessType, buryPointPraised: !isLiked })
    // Taking a like back from a count of 0 leaves 0, not -1.
    const praise = Math.max(0, comment.praise + (isLiked ? -1 : 1))
    Object.assign(comment, { isPraise: isLiked ? 0 : 1, praise })
    toast(t(isLiked ? 'mrl.105206' : 'mrl.105164'), { duration: 1000 })
  } catch (failure) {
    console.warn('like', failure)
    toast(t('mrl.104759'), { duration: 1000 })
  }
}
