import { textsFor } from '@/common/i18n/i18n'

/** For pages that draw rows of the centre's blocks: those bring texts of their own. */
export const withBlockTexts =
  <Page>(load: () => Promise<Page>) =>
  async (): Promise<Page> => {
    const [page] = await Promise.all([load(), textsFor('/packages/center-components')])
    return page
  }
