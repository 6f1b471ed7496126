import { loadTexts } from '@/common/i18n/i18n'
import english from './texts/en.json'
import chinese from './texts/zh_cn.json'

// They come with the component: a page that shows it doesn't know that there is something to wait for.
void loadTexts((language) => Promise.resolve({ default: language === 'en' ? english : chinese }))
