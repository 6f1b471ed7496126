/*
 * Holds what the settings panel of the application block works with: the applications on offer,
 * the styles, the starting settings and the form that edits them. The model of each form field is
 * the name of a setting in ApplicationBlockSettings, which is how an edited value finds its place.
 * defaults and schema are functions, so every call gives fresh objects and blocks do not share one
 * applist or i18n. Starting values stand both in defaults and in the form's defaultValue, and the
 * two have to be changed together.
 */
import type { FormSchema } from '../../components/FormView/formSchema'
import type { ApplicationBlockSettings } from '../AppApplication/application.types'

/** Applications that can stand on a page, and who may open them; without a role everybody. */
export const APPLICATIONS: { key: string; name: string; role?: string[] }[] = [
  { key: 'class-notice', name: 'mrl.engine.app.notice', role: ['teacher'] },
  { key: 'live-management', name: 'mrl.engine.app.classLives', role: ['teacher'] },
  { key: 'class-lottery', name: 'mrl.engine.app.lottery', role: ['teacher'] },
  { key: 'class-voting', name: 'mrl.engine.app.voting', role: ['teacher'] },
  { key: 'position-map', name: 'mrl.engine.app.positions', role: ['director'] },
  { key: 'push-learning', name: 'mrl.engine.app.push', role: ['director'] },
  { key: 'lessons', name: 'mrl.engine.app.lessons', role: ['lecturer'] },
  { key: 'online-courses', name: 'mrl.engine.app.courses', role: ['lecturer'] },
  { key: 'live', name: 'mrl.engine.app.lives', role: ['lecturer'] },
  { key: 'teach-hour', name: 'mrl.engine.app.hours', role: ['lecturer'] },
  { key: 'classroom-book', name: 'mrl.engine.app.classroom', role: ['lecturer', 'teacher'] },
  { key: 'topic-application', name: 'mrl.engine.app.topic', role: ['expert'] },
  { key: 'into-apply-live', name: 'mrl.engine.app.applyLive' },
  { key: 'into-live-manage', name: 'mrl.engine.app.manageLives' },
  { key: 'my-matchs', name: 'mrl.engine.app.contests' },
  { key: 'my-liked', name: 'mrl.engine.app.liked' },
  { key: 'my-voted', name: 'mrl.engine.app.voted' },
]

/**
 * The values are stored as text in the style setting of a block, so they must keep their meaning
 * for pages already saved; only the labels are free to change. The form takes this very array, not
 * a copy, so changing it in one form would change it in all.
 */
export const STYLES = [
  { value: '1', label: 'mrl.107688' },
  { value: '2', label: 'mrl.107689' },
  { value: '3', label: 'mrl.212696933431644160' },
]

/** Of a block that was just placed. */
export const defaults = (): ApplicationBlockSettings => ({
  nameShow: false,
  name: 'mrl.107656',
  style: '1',
  lineNum: '1',
  appNameShow: true,
  applist: [],
  i18n: {},
})

/**
 * The order of the list is the order of the fields. The name may have ten characters and is
 * required whether or not nameShow is on, since the rule looks at no other field. lineNum is
 * listed here for every style, although it matters only for icons; hiding it is left to whoever
 * draws the form. Its values are text, as in the settings, so a number would match none of the
 * options.
 */
export const schema = (): FormSchema => ({
  list: [
    {
      type: 'switch',
      label: 'mrl.107844',
      key: 'switch_1600930673770',
      model: 'nameShow',
      options: { defaultValue: false },
    },
    {
      type: 'input',
      label: '',
      key: 'input_1601174327687',
      model: 'name',
      options: { type: 'text', width: '100%', defaultValue: 'mrl.107656', placeholder: 'mrl.113406', maxLength: 10 },
      rules: [{ required: true, message: 'mrl.204696' }],
    },
    { type: 'custom', componentName: 'customStyle', label: '', model: 'style', options: { options: STYLES } },
    {
      type: 'radio',
      label: 'mrl.107692',
      key: 'radio_1601174426632',
      model: 'lineNum',
      options: {
        defaultValue: '1',
        options: [
          { value: '1', label: 'mrl.107599' },
          { value: '2', label: 'mrl.107600' },
          { value: '3', label: 'mrl.107601' },
        ],
      },
    },
    { type: 'custom', componentName: 'customAppList', label: 'mrl.107656', model: 'applist', options: { styles: '1' } },
  ],
  config: {
    layout: 'horizontal',
    labelCol: { span: 4 },
    wrapperCol: { span: 18 },
    hideRequiredMark: false,
    customStyle: '',
  },
})

/** Names stand under icons: letters only. */
export const withoutEmoji = (text: string): string =>
  text.replace(/[\p{Extended_Pictographic}\u200d\ufe0f\u20e3]|\p{Regional_Indicator}/gu, '')
