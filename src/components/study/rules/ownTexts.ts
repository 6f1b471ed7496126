import { loadTexts } from '@/common/i18n/i18n'
import english from './texts/en.json'
import chinese from './texts/zh_cn.json'

// Whoever shows the labels has their texts.
void loadTexts((language) => Promise.resolve({ default: language === 'en' ? english : chinese }))
