/*
 * Adds the Chinese and English texts on import, so a bare import is enough.
 */
import { addTexts } from '@/common/i18n/i18n'
import en from './texts/en.json'
import zh_cn from './texts/zh_cn.json'

addTexts({ zh_cn, en })
