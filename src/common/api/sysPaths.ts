import { fullAddress, servicePath } from './paths'

/** The paths that several areas ask by themselves; made afresh, because the member may choose another site. */
export const sysAPI = () => ({
  partyschool: {
    /** The request id is appended. */
    captchaUrl: fullAddress('system/partyschool/captcha?rid='),
    send: fullAddress('system/partyschool/send'),
  },
  topicType: servicePath('system/topic-type/front'),
  topicList: servicePath('system/topic/select-front'),
  topicIds: servicePath('system/topic/ids'),
  publicNotice: servicePath('system/operation/announcement/person-list-all'),
  insertReadStatus: servicePath('system/operation/announcement/insertReadStatus'),
  personListFlow: servicePath('system/integral-detail/person-list-record'),
  personHistoryListFlow: servicePath('history/person/person-list'),
  integralGrade: servicePath('system/integral-result/grade'),
  ruleConfig: servicePath('system/rule-config/getkey'),
  ruleConfigAll: servicePath('system/rule-config/find-all-security'),
  getRule: servicePath('system/rule-config/key'),
  getRuleForSocket: servicePath('system/rule-config/getkeys'),
  getFileInfo: servicePath('course-study/file/safe'),
  getFileArr: servicePath('human/file/find-by-ids'),
  weixinAuth: fullAddress('security-center/wechat/auth'),
  identityNeedCheck: servicePath('human/identity/need-check'),
  pswCheck: servicePath('human/face/accessSecret-validate'),
  getRewardList: servicePath('system/reward/front/business-reward-member-head'),
  getReward: servicePath('system/reward/front/insert'),
  checkNotUserLogin: servicePath('security-center/free-login/config'),
  checkUserLoginNew: servicePath('security-center/common-login/config'),
  getDownEncodeAuth: servicePath('human/file/down-encode-auth'),
  inspectPoint: servicePath('mrl-log/recommend/user-action'),
  outsideCertList: servicePath('system/outside-certificate-member-front/mine-certificate-record'),
  cloudFileConfig: servicePath('system/paas/file-cloud/get-company-config'),
  fileCloudPreview: servicePath('file-agent/file/preview'),
  fileCloudPreviewWithNoAuth: servicePath('system/file-cloud/preview-with-no-auth'),
  m3u8Url: servicePath('file-agent/file/cloud/index.m3u8'),
  createM3u8Token: servicePath('system/file-cloud/m3u8-token'),
  cloudFileUpload: servicePath('tools-center/file-cloud/upload'),
  cloudFileDownload: servicePath('course-study/file-cloud/file-download'),
  checkFileInfo: servicePath('system/file-cloud/attachment'),
  /** The key is appended. */
  checkFileKey: servicePath('system/file-cloud/check-file-key/'),
  cloudUploadCropper: servicePath('system/file-cloud/upload/cropper'),
  clouduploadBase64: servicePath('system/file-cloud/upload-base64'),
  updateReadStatus: servicePath('system/certificate-record/update-read-status'),
})

/** Where files and pictures of the local file store are sent. */
export const uploadAPI = () => ({
  uploadPhoto: servicePath('human/file/upload-base64'),
  uploadVideo: servicePath('human/file/upload-video'),
  newUploadVideo: servicePath('human/file/upload-parse-file'),
  uploadFileWithCut: servicePath('human/file/upload-cut'),
  /** Asked with "?fileKey=". */
  uploadVideoWithTransform: servicePath('human/file/upload-transform'),
})

/** Home pages and what is shared from them. */
export const indexApi = () => ({
  homeImgUpload_URL: servicePath('human/file/upload-file'),
  /** Public page of a question, article or discussion; "/<id>/<type>?…" is appended. */
  shareOutSideUrl: '#/qDetails',
})
