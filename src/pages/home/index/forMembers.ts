import { registerTexts, textsFor } from '@/common/i18n/i18n'

/** The hint in place of a section that only members see, with its texts: a first page may need them before the app knows its other areas. */
export async function loadHint() {
  registerTexts(import.meta.glob('/packages/{texts,engine/texts}/*.json'))
  const [hint] = await Promise.all([import('~/packages/engine/engine/SignInHint.vue'), textsFor('/packages/engine')])
  return hint
}
