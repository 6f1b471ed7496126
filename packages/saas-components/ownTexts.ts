import { addTexts } from '@/common/i18n/i18n'
import sharedEnglish from '../texts/en.json'
import sharedChinese from '../texts/zh_cn.json'
import en from './texts/en.json'
import zh_cn from './texts/zh_cn.json'

/** For pages that draw pieces of the blocks, with what all packages share: blocks themselves bring both along. */
addTexts({ zh_cn: { ...sharedChinese, ...zh_cn }, en: { ...sharedEnglish, ...en } })
