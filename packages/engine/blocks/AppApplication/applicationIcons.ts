import type { ShownApplication } from './application.types'

/** The designer names icons of its own font; here each application has one of the app's. */
const ICONS: Record<string, string> = {
  'class-notice': 'bell',
  'live-management': 'live',
  'class-lottery': 'gift',
  'class-voting': 'check-circle',
  'position-map': 'location',
  'push-learning': 'send',
  lessons: 'course',
  'online-courses': 'video',
  live: 'live',
  'topic-application': 'flag',
  'classroom-book': 'calendar',
  'into-apply-live': 'live',
  'into-live-manage': 'settings',
  'my-matchs': 'trophy',
  'my-liked': 'heart',
  'my-voted': 'star',
  'my-medal': 'medal',
  'teach-hour': 'clock',
}

/** Class of an icon, or the stored picture. */
export function imageOf({ key, isImg, iconImage, icon }: ShownApplication): string {
  if (isImg && iconImage) return iconImage
  return icon?.startsWith('icon-com-') ? icon : `icon-com-${ICONS[key] ?? 'grid'}`
}
