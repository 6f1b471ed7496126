/*
 * Answers for topics, announcements, rewards, collected items, reports and the texts that tenants
 * add. What members change lives in call.state under a name: the maker runs only when that name is
 * first used, and later calls get the same object and change it in place. Routes that share a name
 * must therefore pass the same kind of maker, since whichever runs first creates the value. Texts
 * go in through dictionary/submit, after which key/dynamic hands out an address that the file
 * route answers.
 */
import { atHour, bilingual, type GuestCall, makeId, open, page, reply, type SiteAnswers, type SiteCall } from '../types'

/**
 * The order of company.topics matters, because select-front sorts by position: the first type gets
 * the topics at 0 to 3, and any other type gets those from 4 on.
 */
const topics = ({ company }: GuestCall) => Object.values(company.topics).map(({ id, name }) => ({ id, name, group: 1 }))

/** Only one member has news waiting, so that nothing pops up before everybody else. */
const notices = (call: GuestCall) =>
  call.state('announcements', ({ members }) => ({
    read: new Set<string>(
      members.flatMap(({ id, name }) =>
        [0, 1].slice(Number(name === 'xuqing')).map((n) => `${id} ${makeId('notice', n)}`),
      ),
    ),
    list: [
      bilingual(
        { id: makeId('notice', 0), type: 1, popupContent: 2, createTime: atHour(-2, 9) },
        {
          title: ['学堂升级通知', 'The academy gets faster'],
          content: [
            '<p>本周六 22:00 至 24:00 学堂升级，期间不能学习。</p>',
            '<p>This Saturday from 22:00 to 24:00 the academy is being updated.</p>',
          ],
        },
      ),
      bilingual(
        { id: makeId('notice', 1), type: 2, popupContent: 2, createTime: atHour(-9, 9) },
        {
          title: ['年度体检安排', 'This year’s health check'],
          content: ['<p>请在月底前预约。</p>', '<p>Please book by the end of the month.</p>'],
        },
      ),
    ],
  }))

/**
 * One member's mark on one item. All members' marks share a single list, so each lookup has to
 * compare memberId as well.
 */
interface Collected {
  id: string
  businessId: string
  memberId: string
}

/**
 * Returns the stored array itself and not a copy, so push and splice on it are what saves a
 * change.
 */
const collected = ({ state }: SiteCall) => state('collected', () => [] as Collected[])

export default {
  'GET api/v1/system/topic-type/front': ({ company }) => [
    { id: makeId('topicType', 0), name: company.topics.digital.name },
    { id: makeId('topicType', 1), name: company.topics.leadership.name },
  ],
  // Without a type the catalogue asks for all.
  'GET api/v1/system/topic/select-front': (call) =>
    topics(call).filter((_, n) => !call.query.typeId || (call.query.typeId === makeId('topicType', 0)) === n < 4),
  'GET api/v1/system/topic/ids': (call) =>
    topics(call).filter(({ id }) =>
      String(call.query.ids ?? '')
        .split(',')
        .includes(id),
    ),

  'GET api/v1/system/operation/announcement/person-list-all': (call) => {
    // The set read holds pairs of member id and notice id. For xuqing slice(1) leaves only notice
    // 1 in it, so notice 0 starts unread; for the others slice(0) keeps both. A readStatus of '0'
    // in the query narrows the list to unread notices, and any other value leaves it whole.
    const { list, read } = notices(call)
    const { type } = call.query
    return list
      .filter((notice) => !type || notice.type === Number(type))
      .map((notice) => ({
        ...notice,
        publishTime: notice.createTime,
        organization: { name: call.company.name },
        isRead: 1,
        announcementDetail: { readStatus: Number(read.has(`${call.member.id} ${notice.id}`)) },
      }))
      .filter(({ announcementDetail }) => call.query.readStatus !== '0' || !announcementDetail.readStatus)
  },
  'PUT api/v1/system/operation/announcement/insertReadStatus/:id': (call) => {
    // The pair must be spelled exactly as the list above looks it up, member first, then one
    // space, then the notice. Reading a notice twice changes nothing, as it is a set.
    notices(call).read.add(`${call.member.id} ${call.params.id}`)
  },

  'GET api/v1/human/message/all-message-number': () => ({ innerCount: 3, atCount: 1 }),
  'GET api/v1/human/task/get-task-notice-count': () => ({ noticeCount: 2 }),
  'GET api/v1/human/todo-task/count': () => ({ recordCount: 1 }),
  'GET gwapi/v1/workflow/workflow/task-inst/todo-work/count': () => ({ count: 1 }),

  'GET api/v1/system/integral-rule/aspect': () => [
    { ruleKey: 'win', ruleScore: 5, ruleNum: 3 },
    { ruleKey: 'lose', ruleScore: 1, ruleNum: 3 },
  ],
  'GET api/v1/system/outside-certificate-member-front/mine-certificate-record': ({ company, query }) =>
    page(Object.values(company.certificates), query),

  'GET api/v1/system/reward/front/business-reward-member-head': ({ company, query, state }) => {
    // Maps an item's businessId to the ids of the members who rewarded it. An item without rewards
    // gives an empty page, and the members come in the company's order, not in the order of
    // giving.
    const given = state('rewards', () => new Map<string, string[]>()).get(query.businessId) ?? []
    return page(
      company.members
        .filter(({ id }) => given.includes(id))
        .map(({ id, fullName, headPortraitPath }) => ({ id, fullName, headPortraitPath })),
      query,
    )
  },
  'POST api/v1/system/reward/front/insert': ({ body, member, state }) => {
    const rewards = state('rewards', () => new Map<string, string[]>())
    // The key is made a string because the query of the route above delivers strings, and a Map
    // would not find the number 7 under '7'. The Set counts a member once per item, however often
    // the reward is sent.
    rewards.set(String(body.businessId), [...new Set([...(rewards.get(String(body.businessId)) ?? []), member.id])])
    return { businessId: body.businessId }
  },
  'GET api/v1/system/collect': (call) =>
    collected(call).find(
      ({ businessId, memberId }) => businessId === call.query.businessId && memberId === call.member.id,
    ),
  'POST api/v1/system/collect': (call) => {
    // The body is spread first so that the fields below it win: a memberId sent along cannot
    // replace that of the member who asks. businessId becomes a string for the strict comparison
    // with the query.
    const record = {
      ...(call.body as object),
      id: makeId('collection', collected(call).length),
      businessId: String(call.body.businessId),
      memberId: call.member.id,
    }
    collected(call).push(record)
    return record
  },
  'DELETE api/v1/system/collect/:id': (call) => {
    const all = collected(call)
    // Both id and member must match, so nobody removes another member's mark. Without a match the
    // index is -1, and splice(-1, 1) would take away the last record, hence the check before it.
    const at = all.findIndex(({ id, memberId }) => id === call.params.id && memberId === call.member.id)
    if (at >= 0) all.splice(at, 1)
  },

  // Browsers ask for it by themselves.
  'GET favicon.ico': open(() => reply('', {}, 204)),

  // Reports and the limit of how many may come at once.
  'POST api/v1/mrl-log/recommend/user-action': open(({ body, state }) => {
    // The braces keep the new length, which push returns, from becoming the answer.
    state('reports', () => [] as unknown[]).push(body)
  }),
  'GET api/v1/mrl-log/flow-limit/view': open(() => ({ limited: false, waitCount: 0 })),
  'GET api/v1/mrl-log/flow-limit/release': open(() => ({ released: true })),

  // The app brings its texts with it; a tenant's own would be laid over them.
  'GET api/v1/system/cloud-i18n/file/find-all': open(() => ({})),
  'GET api/v1/system/cloud-i18n/file/list/common': open(() => ''),
  'GET api/v1/system/cloud-i18n/dictionary/key/dynamic': open(({ query, state, root }) =>
    state('dictionaries', () => new Map<string, object>()).has(query.tagCodes)
      ? `${root}/api/v1/system/cloud-i18n/file/${query.tagCodes}/${query.languageCode}.json`
      : '',
  ),
  'GET api/v1/system/cloud-i18n/file/:tag/:language': open(({ params, state }) => {
    // Each tag holds its keys, and each key its texts by language code. An unknown tag gives an
    // empty object instead of a failure.
    const entries = (state('dictionaries', () => new Map<string, object>()).get(params.tag) ?? {}) as Record<
      string,
      Record<string, string>
    >
    // The address ends in a file name, so 'en.json' is cut to 'en' before the lookup. A key
    // without a text in that language stays in the answer with an empty one.
    return Object.fromEntries(
      Object.entries(entries).map(([key, texts]) => [key, texts[params.language.replace('.json', '')] ?? '']),
    )
  }),
  'GET api/v1/system/cloud-i18n/dictionary/find-existed': ({ query, state }) => {
    // Searches the dictionaries of all tags together. One matching language is enough, and the
    // entry then comes with all its languages. Without a search text every entry that has at least
    // one text matches.
    const found = [...state('dictionaries', () => new Map<string, object>()).values()]
      .flatMap((texts) => Object.entries(texts as Record<string, Record<string, string>>))
      .map(([key, texts]) => ({ key, details: Object.entries(texts).map(([code, content]) => ({ code, content })) }))
      .filter(({ details }) => details.some(({ content }) => content.includes(query.content ?? '')))
    // Pages count from 1: page 2 of size 10 starts at 10 and ends before 20. The total counts all
    // matches, not just those on the page.
    const from = (Number(query.current) - 1) * Number(query.size)
    return { records: found.slice(from, from + Number(query.size)), total: found.length }
  },
  'POST api/v1/system/cloud-i18n/dictionary/key/new': ({ body, state }) => {
    // This list serves only as a counter. push returns the new length, so a first request for
    // three keys uses the numbers 1, 2 and 3, and the next request goes on at 4. A missing or zero
    // count gives one key.
    const keys = state('newKeys', () => [] as string[])
    return Array.from({ length: Number(body.count) || 1 }, () => ({
      key: `mrl.dynamic.${makeId('dynamicText', keys.push(''))}`,
    }))
  },
  'POST api/v1/system/cloud-i18n/dictionary/submit': ({ body, state }) => {
    const dictionaries = state('dictionaries', () => new Map<string, object>())
    type Entry = { key: string; details: { code: string; content: string }[] }
    // Works on a copy that is stored only at the end, so if one of the three JSON texts can't be
    // parsed, the saved dictionary stays as it was. A tag not seen before starts empty.
    const texts = { ...dictionaries.get(body.tagCode) } as Record<string, object>
    // Updates follow inserts, so for a key in both the update stays. An entry replaces all texts
    // of its key, including languages that it doesn't mention.
    for (const { key, details } of [
      ...JSON.parse(body.insertDictionaries),
      ...JSON.parse(body.updateDictionaries),
    ] as Entry[])
      texts[key] = Object.fromEntries(details.map(({ code, content }) => [code, content]))
    // Deletions run last: a key that is also inserted or updated in the same request ends up gone.
    for (const key of JSON.parse(body.deleteDictionaries) as string[]) delete texts[key]
    dictionaries.set(body.tagCode, texts)
  },
} satisfies SiteAnswers
