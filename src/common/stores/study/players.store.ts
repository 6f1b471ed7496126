import { defineStore } from 'pinia'
import type { SectionType } from '@/contracts/course'
import '../pinia'

/** The sound that the full-screen audio page plays. */
export interface AudioScreenOptions {
  id?: string
  name?: string
  title?: string
  src?: string
  size?: number
  start?: number
  controls?: boolean
}

/** What the players of a course share with each other and with the page around them. */
export const usePlayersStore = defineStore('players', {
  state: () => ({
    /** The company streams its videos: iOS plays them natively, and addresses become playlists. */
    alivideoflag: false,
    /** What `alivideoflag` was before a video from outside forced it. Empty: nothing to restore. */
    cacheCourseVideoType: {} as { sectionType?: SectionType; alivideoflag?: boolean },
    /** Native video players load only while this is set. */
    curVideoType: true,
    /** The same for the sound of a section, and its address. */
    curMp3Type: true,
    curMp3Url: '',
    /** False hides the native video under the page. */
    videoDisplay: true,
    /** From a native player's load request to its first answer. */
    isLocalVideoPlayerLoading: false,
    /** The video goes on in its small window after the page is left. */
    isVideoPip: false,
    /** A native reader lies over the page. */
    useNativeOpenFlag: false,
    /** A page asks whatever plays to pause. */
    attachmentsPausePLay: false,
    /** The section is changing between video and sound, and into which. */
    videoAndAudioSwitch: false,
    videoSwitchFlag: 'video' as 'video' | 'audio',
    /** An entry for each second of the section: 1 was played. Written in place. */
    canvasArray: [] as number[],
    /** The stretches that the server accepted last (JSON text). */
    prevCompletedLocation: '[]',
    playerOptions: {} as AudioScreenOptions,
    /** The shared audio player makes room, for a face check. */
    hideAudio: false,
    /** The web player may use the phone's own full screen in WeChat on iOS. */
    allowIosLandscapePlay: false,
  }),
  actions: {
    ALI_VIDEO_FLAG(isOn: boolean) {
      this.alivideoflag = isOn
    },
    SET_CACHE_COURSE_VIDEOTYPE(kept: { sectionType?: SectionType; alivideoflag?: boolean }) {
      this.cacheCourseVideoType = kept
    },
    SET_VIDOE_TYPE(isOn: boolean) {
      this.curVideoType = isOn
    },
    SET_MP3_TYPE(isOn: boolean) {
      this.curMp3Type = isOn
    },
    SET_CUR_MP3_URL(address: string) {
      this.curMp3Url = address
    },
    SET_VIDEO_DISPLAY(isShown: boolean) {
      this.videoDisplay = isShown
    },
    SET_LOCAL_VIDEO_PLAYER_LOADING_STATE(isLoading: boolean) {
      this.isLocalVideoPlayerLoading = isLoading
    },
    SET_VIDEO_PIP_STATE(isSmall: boolean) {
      this.isVideoPip = isSmall
    },
    SET_USENATIVEOPENFLAG(isOpen: boolean) {
      this.useNativeOpenFlag = isOpen
    },
    ATTACHMENT_PAUSE_PLAY(isPaused: boolean) {
      this.attachmentsPausePLay = isPaused
    },
    VIDEO_CHANGE_AUDIO(isChanging: boolean) {
      this.videoAndAudioSwitch = isChanging
    },
    SET_VIDEO_SWITCH_FLAG(form: 'video' | 'audio') {
      this.videoSwitchFlag = form
    },
    SET_CANVAS_ARRAY(watched: number[]) {
      this.canvasArray = watched
    },
    SET_PREV_COMPLETEDLOCATION(stretches: string) {
      this.prevCompletedLocation = stretches
    },
    SET_HIDE_AUDIO(isHidden: boolean) {
      this.hideAudio = isHidden
    },
    H5_LANDSCAPE_PLAY_CONFIG({ open }: { open?: number | string }) {
      this.allowIosLandscapePlay = Number(open) === 1
    },
    // No page needs it yet.
    SET_PLAYER_OPTIONS(options: AudioScreenOptions) {
      this.playerOptions = options
    },
  },
})
