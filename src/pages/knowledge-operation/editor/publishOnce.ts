import { statusOf } from '@/common/request/failure'
import type { ArticleData } from './articleWords'
import { publishArticle, updateArticle, type ArticleBody } from './editor.api'

const REFUSED = 422

/**
 * Publishes a new article. An answer may get lost and the author write on before the next try: the first text may be out
 * by then, so it is asked after, and changed instead of published beside.
 */
export async function publishOnce(form: ArticleData, sent: ArticleBody): Promise<void> {
  const unanswered = form.unanswered as ArticleBody | undefined
  if (unanswered && !form.publishedId && JSON.stringify(unanswered) !== JSON.stringify(sent)) {
    try {
      form.publishedId = (await publishArticle(unanswered)).id
    } catch (failure) {
      if (statusOf(failure) !== REFUSED) throw failure
    }
  }
  if (form.publishedId) return void (await updateArticle(form.publishedId, sent))
  form.unanswered = sent
  try {
    await publishArticle(sent, form)
  } catch (failure) {
    if (statusOf(failure) === REFUSED) form.unanswered = undefined
    throw failure
  }
}
