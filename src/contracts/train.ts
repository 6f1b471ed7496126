/** A class sign-in as a scanned code names it. */
export interface ClassSignIn {
  signId: string
  classId: string
  /** Empty when the code has none. */
  timeStamp: string
  signType?: string | number
}

/** Which training pages the company uses: false or 0 the app's own, else low-code pages; 2 the newer set of them. */
export type PaasTrainSwitch = number | false

declare module '@/common/dispatch' {
  interface Actions {
    /** Opens a training class from anywhere: its home, or the sign-up form. */
    before_goto_class: (target: {
      key: { id: string; isLecturer?: boolean }
      branchId?: string
      homeConfigId?: string
    }) => Promise<void>
    /** Signs the member in. An answer with `id`: done. The phone's scanner is `scanQRCode`. */
    qrSign: (signIn: ClassSignIn) => Promise<{ id?: string }>
    /** Checks the member in to the class; 1: done. */
    qrReport: (checkIn: { classId: string }) => Promise<number>

    /** Never rejects: false when the company's record can't be read. */
    getPaasTrainSwitch: () => Promise<PaasTrainSwitch>
    /** The low-code page that stands in for a page, by the page's route name or key ("ojtDetail", "hourCreditDetail", "classDetails"). Nothing while the switch is off. */
    getPaasPageId: (page: string, paasTrainSwitch: PaasTrainSwitch) => Promise<string | undefined>
  }
}
