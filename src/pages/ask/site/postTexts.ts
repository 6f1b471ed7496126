/*
 * Holds the sample texts from which `makePostBook` fills the community, in Chinese and English.
 * Order carries meaning throughout: a post's place settles its age, author and likes, and a
 * reply's place settles its time. The company's own posts need only content and replies here, as
 * their titles come from the company and their types from their place. The other posts are
 * complete and are built with the small helpers below. Nothing is computed when members read; the
 * book takes these texts once, when it is made.
 */
import { ARTICLE, QUESTION, SHARE, type PostType } from '../shared/posts.types'

/**
 * Chinese comes first, then English, and `bilingual` is given both in that order. Swapping them
 * raises no type error, since both are plain strings.
 */
type Words = readonly [zh: string, en: string]
/** What somebody says to a post, with the account of whoever says it; without one they have left the company. */
export type SaidText = readonly [by: string, ...Words]
/**
 * One sample post before it gets an id, author, time and figures, which `sample` in `postBook.ts`
 * adds. Placeholders and topic keys stay unresolved here because picture paths and topic ids are
 * known only once there is a company.
 */
export interface PostText {
  /**
   * Decides more than the label: a post of type SHARE also gets the lean course attached, with its
   * cover and name, whatever its text says.
   */
  type: PostType
  /**
   * Both languages are needed. The company's own posts have none here, because theirs is read from
   * the company's record.
   */
  title: Words
  /** `<picture bolt>` stands for that picture of the company, `<film>` for a video as computers store it. */
  content: Words
  /**
   * Listed from the oldest to the newest: the first is said 20 minutes after the post, the second
   * after 40. Members see them the other way round, the last one leading, unless one is pinned.
   * The account is matched with a member's `name`; if no member bears it, the reply is kept but
   * has no author. Placeholders work in replies as they do in the content.
   */
  replies: readonly SaidText[]
  /** Keys of the company's topics. */
  topics: readonly ('safety' | 'quality' | 'lean' | 'digital' | 'leadership')[]
}

/**
 * Takes the type first and the rest in a second call, so each kind of post gets its own short
 * helper. Topics are gathered from the end of the arguments, so one or several can be named:
 * `'leadership', 'lean'` puts a post under both. For that reason the replies can't be left out,
 * and a post without them passes `[]`.
 */
const text =
  (type: PostType) =>
  (title: Words, content: Words, replies: PostText['replies'], ...topics: PostText['topics']): PostText => ({
    type,
    title,
    content,
    replies,
    topics,
  })
const question = text(QUESTION)
const article = text(ARTICLE)
/**
 * A picture in the text of a share would show in the text only, as the course's cover takes the
 * place of the post's image.
 */
const share = text(SHARE)

/** The first two questions and articles are the company's own: these are their texts, in its order. */
export const ownTexts: Pick<PostText, 'content' | 'replies'>[] = [
  {
    content: [
      '<p>M12 螺栓，班前点检连续三天偏高，停线了两次。<b>是先换扳手，还是先查螺栓批次？</b></p><p><picture bolt></p>',
      '<p>M12 bolts: too tight at the morning check three days in a row, and the line stopped twice. <b>Change the wrench first, or look at the batch?</b></p><p><picture bolt></p>',
    ],
    replies: [
      [
        '',
        '<p>老线上也这样过<img class="emoji-img-input" src="/engine/images/emoji/7.png">换套筒的过程拍下来了：</p><film>',
        '<p>The old line did that too <img class="emoji-img-input" src="/engine/images/emoji/7.png"> Here is how we changed the socket:</p><film>',
      ],
      [
        'hemingyuan',
        '<p>先停线复测，再查工具校准记录。</p>',
        "<p>Stop and measure again, then look at the tool's calibration.</p>",
      ],
      [
        'madong',
        '<p>我们线上也遇到过，是套筒磨损。&#xemoji7;</p>',
        '<p>We had that too: a worn socket. &#xemoji7;</p>',
      ],
      [
        'annareed',
        '<p>把三天的数据按班次分开看，往往一眼就清楚。</p>',
        '<p>Split the three days by shift. Often that tells it at a glance.</p>',
      ],
      ['tangyi', '<p>批次号发我，我这边查一下。</p>', "<p>Send me the batch number and I'll look it up.</p>"],
    ],
  },
  {
    content: [
      '<p>下个月去苏州培训两天，住宿能先垫付吗？&#xemoji9;</p>',
      "<p>I'm off to Suzhou for two days of training next month. Do I pay the hotel first? &#xemoji9;</p>",
    ],
    replies: [
      [
        'sunyue',
        '<p>可以。回来后一周内，凭发票和培训通知报销。</p>',
        '<p>Yes. Hand in the bill and the invitation within a week of your return.</p>',
      ],
    ],
  },
  {
    content: [
      '<p>第一周我们只做了一件事：把每次停线的原因写在白板上。</p><p><picture workshop></p><p>第二周，白板上出现最多的三个字是“等物料”。我们把料架挪近了四米，停线少了一半。</p><ul><li>每天只改一处</li><li>改完拍照，贴在旁边</li><li>一周后再看一次数字</li></ul>',
      '<p>In the first week we did one thing only: write on the board why the line had stopped.</p><p><picture workshop></p><p>In the second week one reason led by far: waiting for parts. We moved the rack four metres closer, and half of the stops were gone.</p><ul><li>Change one thing a day</li><li>Take a picture of it and pin it up</li><li>Look at the figures again after a week</li></ul>',
    ],
    replies: [
      ['xuqing', '<p>我们班的第一名也是“等物料”。</p>', '<p>Waiting for parts leads with my team, too.</p>'],
      [
        'annareed',
        '<p>料架的尺寸告诉我，我画一个带轮子的。</p>',
        "<p>Tell me how large the rack is, and I'll draw you one with wheels.</p>",
      ],
    ],
  },
  {
    content: [
      '<p>新人最怕的不是做错，而是没人告诉他错在哪里。</p><p>带徒弟三年，我记下了七个瞬间，最难的是第一个：忍住不伸手。&#xemoji1;</p>',
      "<p>Newcomers don't fear mistakes, but that nobody tells them what went wrong.</p><p>In three years as a mentor I noted seven moments. The hardest is the first: keeping my own hands still. &#xemoji1;</p>",
    ],
    replies: [],
  },
]

/**
 * These follow the company's own posts, and their numbering goes on from there. After four own
 * posts, the first here has n = 4 and is (16 + 1) * 3 = 51 hours old; the twelfth has n = 15 and
 * is 226 * 3 = 678 hours old, a little over 28 days. A new text at the end leaves the others as
 * they are, but one put in between gives every later post another age, author, number of likes and
 * generated id. The numbers of later replies move as well.
 */
export const moreTexts: PostText[] = [
  question(
    ['上锁挂牌时，钥匙可以交给班组长保管吗？', 'Lock-out: may the team leader keep my key?'],
    [
      '<p>夜班换人比较频繁，大家都想把钥匙放在班组长那里。</p>',
      '<p>People change a lot on the night shift, and everybody would like to leave the keys with the team leader.</p>',
    ],
    [
      [
        'hemingyuan',
        '<p>不可以。谁上的锁谁保管钥匙，换班时当面换锁。</p>',
        '<p>No. Whoever locks keeps the key, and when shifts change the locks change as well.</p>',
      ],
      [
        'zhouheng',
        '<p>换班时间我来留出来，每天十分钟。</p>',
        "<p>I'll see to it that there are ten minutes for that every day.</p>",
      ],
    ],
    'safety',
  ),
  share(
    ['这门课值得每个班组看一遍', 'Worth an hour for every team'],
    [
      '<p>第二节讲七种浪费，例子就是我们的装配线。</p>',
      '<p>Part two is on the seven wastes, with our own line as the example.</p>',
    ],
    [
      [
        'madong',
        '<p>看完才发现，我每天要多走两公里。</p>',
        '<p>Now I know that I walk two kilometres a day for nothing.</p>',
      ],
    ],
    'lean',
  ),
  question(
    ['检具多久送检一次？', 'How often do gauges go to calibration?'],
    [
      '<p>塞规上的标签写着一年，作业指导书写着半年，以哪个为准？</p>',
      '<p>The label says a year, the instructions say six months. Which one holds?</p>',
    ],
    [],
    'quality',
  ),
  article(
    ['三分钟开完一个早会', 'A Morning Meeting in Three Minutes'],
    [
      '<p>站着开，只说三件事：昨天的安全、今天的目标、需要谁帮忙。</p>',
      "<p>Everybody stands, and there are three things only: yesterday's safety, today's goal, and who needs a hand.</p>",
    ],
    [['xuqing', '<p>试了三天，真的三分钟就开完。</p>', '<p>Three days in, and three minutes it is.</p>']],
    'leadership',
    'lean',
  ),
  question(
    ['扫码枪在冷库里没反应怎么办？', 'The scanner goes dead in the cold store. Any ideas?'],
    ['<p>零下十八度，用不到十分钟就关机。</p>', '<p>At minus eighteen it turns itself off within ten minutes.</p>'],
    [
      [
        'fanglei',
        '<p>换低温电池能用四个小时，我这里有两块可以借。</p>',
        '<p>With a battery for the cold it lasts four hours. I have two to lend.</p>',
      ],
      [
        'tomweber',
        '<p>客户的冷库里，大家把扫码枪揣在怀里。</p>',
        "<p>At a customer's they keep it inside their jackets.</p>",
      ],
    ],
    'digital',
  ),
  article(
    ['一张鱼骨图救了一批外壳', 'How a Fishbone Saved a Batch of Housings'],
    [
      '<p>划伤率从 6% 降到 0.4%，原因在周转箱没有隔板。</p><p><picture magnifier></p>',
      '<p>Scratches went from 6 % to 0.4 %. The cause: boxes without dividers.</p><p><picture magnifier></p>',
    ],
    [
      [
        'annareed',
        '<p>隔板别用硬塑料，用泡棉，边角也不会磨花。</p>',
        '<p>Make the dividers of foam, not of hard plastic: that spares the edges as well.</p>',
      ],
    ],
    'quality',
  ),
  question(
    ['新人第一周学什么最合适？', 'What should newcomers learn in their first week?'],
    [
      '<p>我们准备重做入职安排，想听听一线的意见。</p>',
      '<p>We are about to redo the first week and would like to hear from the shop floor.</p>',
    ],
    [
      [
        'xuqing',
        '<p>安全，再加一位固定的师傅。其他的第二周再说。</p>',
        '<p>Safety, and one mentor to turn to. All else can wait for the second week.</p>',
      ],
    ],
    'leadership',
  ),
  question(
    ['看板卡丢了，怎么补？', 'A kanban card got lost. How do I replace it?'],
    ['<p>二号线昨晚少了两张。</p>', '<p>Line two was two short last night.</p>'],
    [
      [
        'linxia',
        '<p>昨晚那两张掉在料架下面，已经放回去了。</p>',
        "<p>Last night's two were under the rack. They are back in place.</p>",
      ],
    ],
    'lean',
  ),
  article(
    ['我和协作机器人的第一个月', 'My First Month Next to a Cobot'],
    [
      '<p>一开始不敢靠近，现在它替我拧了四万颗螺丝。&#xemoji4;</p>',
      '<p>At first I kept my distance. By now it has driven forty thousand screws for me. &#xemoji4;</p>',
    ],
    [],
    'digital',
    'safety',
  ),
  question(
    ['护目镜起雾有什么办法？', 'What helps against foggy goggles?'],
    ['<p>戴口罩的时候特别明显。</p>', '<p>It is worst with a mask.</p>'],
    [
      [
        'linxia',
        '<p>护目镜压住口罩上沿，就不容易起雾。</p>',
        '<p>Put the goggles over the upper edge of the mask, and they stay clear.</p>',
      ],
    ],
    'safety',
  ),
  question(
    ['报表里的“直通率”怎么算？', 'How is “first pass yield” worked out?'],
    ['<p>返工一次再合格的，算不算？</p>', '<p>Does a part count that passes after one rework?</p>'],
    [
      [
        'hemingyuan',
        '<p>不算。直通率只数一次就合格的，返工后合格的另外统计。</p>',
        '<p>No. Only what passes at once counts; what was reworked is counted apart.</p>',
      ],
    ],
    'quality',
    'digital',
  ),
  article(
    ['换线时间从 42 分钟到 11 分钟', 'Changeover: From 42 Minutes to 11'],
    [
      '<p>先把能提前做的都提前做，再谈别的。</p>',
      '<p>First do beforehand whatever can be done beforehand. Then talk about the rest.</p>',
    ],
    [
      [
        'hemingyuan',
        '<p>换线后的首件检验也可以提前准备，量具先摆好。</p>',
        '<p>The first check after it can be prepared too: lay out the gauges beforehand.</p>',
      ],
    ],
    'lean',
  ),
]

/** Said to the first reply of all. */
export const answerTexts: SaidText[] = [
  ['madong', '已经换了套筒，今天正常了。', 'Socket changed; today all is fine.'],
  ['tomweber', '谢谢，学到了。', 'Thanks, good to know.'],
]
