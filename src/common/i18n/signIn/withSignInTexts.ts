import { loadTexts, type TextLoader } from '@/common/i18n/i18n'

const texts: TextLoader = (language) => (language === 'en' ? import('./texts/en.json') : import('./texts/zh_cn.json'))

/** For the route records of the pages around sign-in: what they say alike loads beside the page. */
export const withSignInTexts = <T>(page: Promise<T>): Promise<T> =>
  Promise.all([page, loadTexts(texts)]).then(([code]) => code)
