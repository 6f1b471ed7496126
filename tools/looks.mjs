import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { filesIn, root } from './files.mjs'

/** Where colours, sizes and times get their names. The sign-on pages load before all this and have a small sheet of their own. */
const TOKENS = ['src/common/styles/base.css', 'src/common/skins/skins.css']

/**
 * Older files with raw values, by folder. The list may only shrink: who works on one takes it out.
 * @type {Record<string, string>}
 */
const LATER = {
  'packages/engine/components': 'FilterBar/CategoryPanel.vue FilterBar/FilterBar.vue',
  'src/app/assistant': 'AiEnter.vue',
  'src/app/pages': 'NotFound.vue',
  'src/bridge/preview': 'PaasFilePreview.vue',
  'src/bridge/sharing': 'SocialSharing.vue',
  'src/bridge/watermark': 'Watermark.vue',
  'src/components/forms': 'CForm/CFormMaxLength.vue UploaderH5/Attachments.vue UploaderH5/UploaderH5.vue',
  'src/components/players': 'CAliVideo/CAliVideo.vue CAliVideo/ControlBar.vue CAliVideo/LoadFailed.vue CAliVideo/OwnPlayer.vue CAliVideo/ProgressBar.vue CAliVideo/VideoBarrage.vue CAudio/AudioBar.vue CAudio/AudioDisc.vue CAudio/CAudio.vue CWifiTips/CWifiTips.vue PlayerOverlays/AccordionFullScreen.vue PlayerOverlays/ShortCutComponent.vue StudyAudioPlayer/StudyAudioPlayer.vue VideoPlayer/BookmarkPrompt.vue VideoPlayer/CAVideo.vue VideoPlayer/ChoiceList.vue VideoPlayer/VideoButtons.vue VideoPlayer/VideoSheets.vue WidgetVideoPlayer/WidgetVideoPlayer.vue',
  'src/components/questions': 'OptionList.vue media/ExamMp4.vue media/ExamPageFooter.vue practise/AnswerCard.vue',
  'src/components/sign-in': 'AccountField.vue CompanyLines.vue CompanyLogo.vue SysUserAgreement.vue fields/CaptchaField.vue improve/ImproveForm.vue improve/PickField.vue improve/ResultPanel.vue improve/ViewModal.vue password/PasswordLevel.vue',
  'src/components/study': 'CourseVideo/CourseVideoSection.vue DocDownloadProgress/DocDownloadProgress.vue pdf/CPdfPage.vue pdf/CPdfScroll.vue pdf/PdfFind.vue pdf/PdfPassword.vue',
  'src/pages/downloads': 'download/components/ChooseMark.vue download/components/DownloadKnowledgeItem.vue download/components/ProfileDownCssProgress.vue download/components/ProfileDownloadHeadTip.vue offline/OfflineCAudio.vue',
  'src/pages/exam': 'bank/BankAnswerReport.vue bank/QuestionBank.vue lists/ExamRecord.vue shared/ReportCircleProgress.vue shared/frame/ExamFooter.vue shared/questions/ExamUploadImgAlbum.vue',
  'src/pages/home': 'frame/components/HomeFixedPop.vue frame/components/HomeFooter.vue frame/components/HomeHeader.vue frame/components/HomeOrgTabs.vue index/sections/quick-nav/HomeNavigation.vue',
  'src/pages/profile': 'main/ProfileMain.vue',
  'src/pages/sign-in': 'login/index/components/LoginHeader.vue login/index/components/OtherWays.vue login/index/components/SysLoginMark.vue login/index/login.css recognition/RecognitionSetting.vue start/StartAD.vue start/SysGuide.vue sys/errors/SysJumpOut.vue sys/getpass/SysGetPass.vue',
  'src/pages/study': 'course/components/ChapterCatalog.vue course/components/CourseAttachments.vue course/components/CourseStage.vue course/components/PlayEndPanel.vue course/components/SectionRow.vue course/components/StudyAccordion.vue course/components/StudyPointBar.vue course/detail/StudyCourse.vue course/detail/default/CDefault.vue',
}
export const later = Object.entries(LATER).flatMap(([folder, names]) => names.split(/\s+/).filter(Boolean).map((name) => `${folder}/${name}`))

const COLOUR = /#[\da-f]{3,8}\b|\b(?:rgb|hsl)a?\((?!var\()[^)]*\)|(?<![-\w])(?:white|black|red|blue|green|gr[ae]y|orange|yellow|silver|gold|pink|purple)(?![-\w])/gi
const TIME = /(?<![-\w.])(?!0m?s)[\d.]+m?s\b/g
const SIZE = /(?<![-\w.])[\d.]+(?:px|pt|rem)\b/g

/** @param {string} property @param {string} value */
function rawValues(property, value) {
  // Only how much a mask covers counts there, and what turns for ever has a pace, no duration.
  if (property.includes('mask')) return []
  const plain = value.replace(/url\([^)]*\)/g, '')
  if (/^(transition|animation)/.test(property)) return /\binfinite\b/.test(plain) ? [] : plain.match(TIME) ?? []
  if (property === 'font-size') return plain.match(SIZE) ?? []
  return [...(property === 'font' ? plain.match(SIZE) ?? [] : []), ...(plain.match(COLOUR) ?? [])]
}

/**
 * Colours, font sizes and durations that a style writes out instead of taking a token: "line: value". A line that ends
 * with a comment beginning with "own:" says why it has a value of its own.
 * @param {string} text
 * @param {boolean} isVue
 * @returns {string[]}
 */
export function rawLooks(text, isVue) {
  const lineAt = (/** @type {number} */ index) => text.slice(0, index).split('\n').length
  const sheets = isVue ? [...text.matchAll(/<style[^>]*>([^]*?)<\/style>/g)].map((match) => ({ sheet: match[1], start: match.index + match[0].indexOf('>') + 1 })) : [{ sheet: text, start: 0 }]
  return sheets.flatMap(({ sheet, start }) => {
    const own = new Set([...sheet.matchAll(/\/\* own: .+\*\//g)].map(({ index }) => lineAt(start + index)))
    // Comments go, but everything stays where it was.
    const plain = sheet.replace(/\/\*[^]*?\*\//g, (comment) => '-'.repeat(comment.length))
    return [...plain.matchAll(/(?:^|[{;])[\s-]*?(--)?([a-z][-\w]*)\s*:([^;{}]+)(?=[;}]|$)/gi)].flatMap(({ 0: all, 2: property, 3: value, index }) => {
      const raw = rawValues(property, value)
      if (!raw.length) return []
      const line = lineAt(start + index + all.lastIndexOf(value))
      return own.has(line) ? [] : raw.map((found) => `${line}: ${found}`)
    })
  })
}

/** What is raw in all styles of the project, by file. */
export function findRawLooks() {
  const files = ['src', 'packages'].flatMap(filesIn).filter((file) => /\.(vue|css)$/.test(file) && !file.includes('/node_modules/') && !TOKENS.includes(file))
  return new Map(files.map((file) => [file, rawLooks(readFileSync(join(root, file), 'utf8'), file.endsWith('.vue'))]))
}
