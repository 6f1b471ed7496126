import type { Component } from 'vue'
import type { AigcCourseGuideQuery } from './course'
import type { QrPayload } from './device'
import type { MedalRecord } from './comments'
import type { SystemNotice } from './home'
import type { StudyBillingInfo } from './tasks'

/** Pages that have popups waiting for the member. */
export type PopupPage = 'home' | 'center' | 'recommend' | 'ask-index'

/** Props of the popups in that queue, by the name of the component. Each emits "close" (go on with the next) or "destroy" (stop: a page has opened). */
export interface FullscreenPopups {
  Convention: { communityConvention: { convention: string } }
  personCheckout: Record<string, never>
  'study-billing': { billing: StudyBillingInfo; notice: SystemNotice }
  'public-notice': { noticeList: SystemNotice[] }
  'certificate-notice': Record<string, unknown>
  MedalPop: { medalList: (MedalRecord & { id: string; [field: string]: unknown })[] }
  taskRemindModal: Record<string, unknown>
}

declare module '@/common/dispatch' {
  interface Actions {
    /** The member's own entries: what "me" shows where the company composed no pages for it. */
    getProfileMain: () => Promise<Component>
    /** Does the frame's work for a home (rules, first data, settings, counts) and resolves with the home's record. Rejects when the home can't be loaded. */
    loadHomeFrame: (homeConfigId: string) => Promise<{ id: string; organizationId: string }>
    /** Learns from the company's home what guests may open, for the store `home`; settles soon, also without an answer. */
    loadGuestRules: () => Promise<void>
    /** Changes to another home of the company. */
    changeOrganization: (home: { id: string; type: number; name?: string }) => Promise<void>
    /** Acts on what a scanner has read. */
    scanSuc: (scanned: QrPayload) => Promise<void>
    /** Opens what a scanned text or a landing link names. */
    scanUrl: (text: string) => Promise<void>
    /** Shows the popups that are due for a page, one after another. */
    initPopup: (page: PopupPage) => Promise<void>
    /** Shows or hides the assistant's floating button: pages that it must not cover hide it while they are open. */
    showAiEnter: (visible: boolean) => Promise<void>
    /** Opens the assistant: for a course, or with false the general chat. */
    openChatView: (target: { name: 'aigc'; query: AigcCourseGuideQuery } | false) => Promise<void>
  }
}
