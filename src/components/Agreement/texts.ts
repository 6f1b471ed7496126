import { loadTexts } from '@/common/i18n/i18n'
import english from './texts/en.json'
import chinese from './texts/zh_cn.json'

// A few lines that stand on the sign-in page from its first moment: a file of their own would come later than the page.
void loadTexts((language) => Promise.resolve({ default: language === 'en' ? english : chinese }))
