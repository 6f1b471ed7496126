/** The colours of a skin, each "#" and six hexadecimal digits; `title` is its name, `url` its preview picture. */
export interface SkinPalette {
  title: string
  url: string
  /**
   * Also split into its red, green and blue parts for `--theme-rgb`: "#2A70C9" gives 42,112,201.
   */
  themeColor: string
  navBg: string
  navIcon: string
  navSearch: string
  navSearchFont: string
  navFont: string
  newsBg: string
  FooterNavBg: string
  FooterNavBtnBg: string
  FooterNavBtnOnBg: string
  FooterNavFont: string
  FooterNavOnFont: string
  channelColor: string
  personalTopColor: string
}

const blue: SkinPalette = {
  title: '科技蓝',
  url: 'images/skin/app-skin1.png',
  themeColor: '#2A70C9',
  navBg: '#2A70C9',
  navIcon: '#FFFFFF',
  navSearch: '#2564B4',
  navSearchFont: '#92B1D9',
  navFont: '#FFFFFF',
  newsBg: '#F56B6B',
  FooterNavBg: '#FFFFFF',
  FooterNavBtnBg: '#999999',
  FooterNavBtnOnBg: '#2A70C9',
  FooterNavFont: '#777777',
  FooterNavOnFont: '#2A70C9',
  channelColor: '#2A70C9',
  personalTopColor: '#2A70C9',
}

/**
 * The spread must come first, so that the fields below it replace blue's. Icons, navigation text,
 * news and two footer colours aren't listed: changing them in `blue` changes them here too.
 */
const red: SkinPalette = {
  ...blue,
  title: '经典红',
  url: 'images/skin/app-skin5.png',
  themeColor: '#CA2532',
  navBg: '#CA2532',
  navSearch: '#D4505B',
  navSearchFont: '#FFFFFF',
  FooterNavBtnOnBg: '#CA2532',
  FooterNavFont: '#666666',
  FooterNavOnFont: '#CA2532',
  channelColor: '#666666',
  personalTopColor: '#CA2532',
}

/**
 * Keys are the numbers that `root.global.skin` holds. `activePalette` falls back to entry 1, so
 * that one must stay; 3 finds nothing and gets blue.
 */
export const palettes: Readonly<Record<number, SkinPalette | undefined>> = { 1: blue, 2: red }
