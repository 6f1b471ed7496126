/**
 * Supplies sample texts for the knowledge section as pairs, Chinese first and English second:
 * article titles and parts, comments, columns, communities, notices and tasks. It is constant data
 * without functions, and the readonly types keep callers from changing it. TopicKey ties titles
 * and communities to a topic, so a misspelt key fails to compile. Some strings are HTML and others
 * plain text, and the type doesn't tell them apart. The walks look up several communities and
 * columns by their Chinese wording, so renaming one here means changing it there too.
 */
type Words = readonly [zh: string, en: string]
/**
 * A new key needs a topic of the same name wherever these are looked up; the writing walk, for
 * one, reads safety and quality from company.topics.
 */
export type TopicKey = 'safety' | 'quality' | 'lean' | 'digital' | 'leadership'

/** Titles of what colleagues share, with the topic of each. */
export const titles: readonly (readonly [...Words, TopicKey])[] = [
  ['三分钟看懂扭矩曲线', 'Read a Torque Curve in Three Minutes', 'quality'],
  ['班前会怎么开才有人听', 'A Morning Meeting People Listen to', 'leadership'],
  ['上锁挂牌：我差点忘掉的一步', 'Lock-out: the Step I Nearly Forgot', 'safety'],
  ['把工具墙搬近两米之后', 'When We Moved the Tool Wall Two Metres', 'lean'],
  ['用表格做一张不会错的排班表', "A Shift Plan That Can't Go Wrong", 'digital'],
  ['新人第一周，只教三件事', "Three Things for a Newcomer's First Week", 'leadership'],
  ['安全帽为什么要每年换', 'Why a Helmet Is Changed Every Year', 'safety'],
  ['一次退货教会我们的事', 'What One Returned Order Taught Us', 'quality'],
  ['五个为什么，问到第三个就停了', 'Five Whys, and We Stopped at Three', 'lean'],
  ['协作机器人上岗第一天', "The Cobot's First Day at Work", 'digital'],
  ['如何给同事提意见', 'Telling a Colleague What Went Wrong', 'leadership'],
  ['叉车盲区实测', 'The Blind Spots of a Forklift, Measured', 'safety'],
  ['来料检验的六张照片', 'Incoming Goods in Six Pictures', 'quality'],
  ['看板该放多少张卡', 'How Many Cards a Kanban Needs', 'lean'],
  ['扫码点检上线两个月', 'Two Months of Scanned Checks', 'digital'],
  ['老师傅的手感能不能写下来', "Writing Down a Master's Touch", 'leadership'],
  ['噪声 85 分贝意味着什么', 'What 85 Decibels Mean', 'safety'],
  ['量具校准的小习惯', 'Small Habits for Good Gauges', 'quality'],
  ['换型时间从 40 分钟到 12 分钟', 'Changeover: from 40 Minutes to 12', 'lean'],
  ['设备报警，先看哪一行', 'An Alarm: Which Line Comes First', 'digital'],
  ['交接班记录写给谁看', 'Who Reads the Shift Log', 'leadership'],
  ['化学品柜的整理顺序', 'Tidying the Chemicals Cabinet', 'safety'],
  ['首件检验别走过场', 'The First Piece Deserves a Real Look', 'quality'],
  ['物料车路线图', 'A Map for the Parts Trolley', 'lean'],
  ['数据大屏没人看怎么办', 'Nobody Looks at the Big Screen', 'digital'],
  ['一对一谈话的提纲', 'Notes for a One-to-one', 'leadership'],
]

/**
 * The first entry is HTML with its own paragraph and bold words, the others are bare text without
 * tags. Whatever shows an introduction has to cope with both, and a short preview has to strip the
 * tags of the first.
 */
export const introductions: readonly Words[] = [
  // Written on a computer.
  [
    '<p>来自<b>现场</b>的做法，照着做一遍大约需要十分钟。</p>',
    '<p>Straight from the <b>shop floor</b>. Trying it yourself takes ten minutes.</p>',
  ],
  ['我们试了三周，哪些有用、哪些没用都写在这里。', "Three weeks of trying: what worked, and what didn't."],
  ['写给刚接手这件事的同事，少走几步弯路。', 'For whoever has just taken this on.'],
  ['一张照片、一个数字，讲清前后的差别。', 'One picture and one figure: before and after.'],
  ['老师傅口述，我来整理，欢迎补充。', 'Told by an old hand, written down by me. Add yours.'],
  ['看似小事，一个月省下了六个小时。', 'A small thing that saved six hours a month.'],
  ['班前会上讲过一遍，把要点留在这里。', "From our morning meeting, so that it isn't lost."],
]

/** The first part is what everybody may read. */
export const body: readonly [Words, Words] = [
  [
    '<p>先说结论：<b>问题往往不在最显眼的地方</b>。我们花了一周记录，才发现真正耽误时间的是来回找东西。</p><p><picture></p>',
    '<p>First things first: <b>the trouble is rarely where it shows</b>. After a week of notes we saw that looking for things took the time.</p><p><picture></p>',
  ],
  [
    '<h3>怎么做</h3><ol><li>画出现在的样子，不加评论</li><li>每天只改一处，改完拍照</li><li>一周后再看一次数字</li></ol><p>遇到拿不准的，到 <a href="https://starriver.example/board">改善看板</a> 上留言，我每天下班前会看。</p>',
    '<h3>How to go about it</h3><ol><li>Draw what is there, without comment</li><li>Change one thing a day and take a picture</li><li>Look at the figures again after a week</li></ol><p>Not sure? Leave a note on the <a href="https://starriver.example/board">improvement board</a>; I read it every evening.</p>',
  ],
]

/**
 * Three forms are mixed here: plain text, an img tag for an emoji, and the token &#xemoji3; for
 * another. The token has to be replaced before the text reaches an HTML parser, which would read
 * &#xe as a character and leave moji3; as letters.
 */
export const comments: readonly Words[] = [
  ['照着做了，我们组也少跑了很多路。', 'We tried it, and walk a lot less now.'],
  [
    '图里的架子是哪里买的？<img class="emoji-img-input" src="/engine/images/emoji/5.png">',
    'Where did you get that rack? <img class="emoji-img-input" src="/engine/images/emoji/5.png">',
  ],
  ['第二步最难坚持 &#xemoji3;', 'The second step is the hard one &#xemoji3;'],
  ['建议补充夜班的情况。', 'How does this work on the night shift?'],
  ['已经转给班组了，谢谢分享。', 'Passed on to my team. Thank you.'],
]
/**
 * Nothing in the data links a reply to its comment. By their wording the first answers the
 * question about the rack and the second the one about the night shift, the second and fourth
 * comments, so reordering that list can leave them under the wrong one.
 */
export const replies: readonly Words[] = [
  ['用的是旧料架改的，图纸可以发您。', "It's an old one that we rebuilt. I can send you the drawing."],
  ['夜班我们下周试，结果会写在这里。', "We try it next week at night, and I'll tell you here."],
]

/**
 * Prices are in hundredths of a coin: 990 shows up as 9.9 in the writing walk, and 0 means there
 * is nothing to pay. The order counts as well, since that walk expects the toolbox to be the first
 * column in the book.
 */
export const columns: readonly { title: Words; introduce: Words; price: number }[] = [
  {
    title: ['质量专家的工具箱', "A Quality Expert's Toolbox"],
    introduce: ['每周一个工具，附可以直接用的表格。', 'One tool a week, with a sheet to use at once.'],
    price: 990,
  },
  {
    title: ['从班组长到车间主任', 'From Team Leader to Head of the Hall'],
    introduce: ['带人、排班、开会，都是踩过的坑。', 'People, plans and meetings: learned the hard way.'],
    price: 0,
  },
  {
    title: ['结构工程师手记', "A Structural Engineer's Notebook"],
    introduce: ['图纸背后的道理，讲给不画图的人听。', "Why drawings look as they do, for those who don't draw."],
    price: 1990,
  },
]

/**
 * Topics repeat, so a topic doesn't identify a community; the name does. The first description
 * runs to several sentences while the others are a line, which gives lists and headings both
 * lengths to deal with. The writing walk picks the first entry by its Chinese name.
 */
export const communities: readonly { name: Words; desc: Words; topic: TopicKey }[] = [
  {
    name: ['安全改善圈', 'Safety Circle'],
    desc: [
      '发现隐患、分享整改照片、互相提醒。每月评选一次最佳整改，入选的做法会进入公司的安全手册。欢迎每一位在现场的同事，哪怕只是拍下一张照片、写下一句话。',
      "Spot a hazard, show how it was mended, remind each other. Each month the best one goes into the company's safety book. Whoever works on the floor is welcome, with a picture or a single line.",
    ],
    topic: 'safety',
  },
  {
    name: ['质量工具交流圈', 'Quality Tools Circle'],
    desc: ['七种工具怎么用在自己的工位上。', 'The seven tools, at your own workplace.'],
    topic: 'quality',
  },
  {
    name: ['精益生产交流圈', 'Lean Circle'],
    desc: ['少走路、少等待、少返工。', 'Less walking, less waiting, less work done twice.'],
    topic: 'lean',
  },
  {
    name: ['数字化工厂爱好者', 'Friends of the Digital Factory'],
    desc: ['机器人、看板和数据。', 'Robots, boards and data.'],
    topic: 'digital',
  },
  {
    name: ['班组长茶水间', "Team Leaders' Kitchen"],
    desc: ['带队伍的苦与乐。', 'The joys and pains of leading a team.'],
    topic: 'leadership',
  },
  {
    name: ['叉车与物流圈', 'Forklifts and Logistics'],
    desc: ['路线、货架与安全距离。', 'Routes, racks and safe distances.'],
    topic: 'safety',
  },
  {
    name: ['检验员联盟', 'Inspectors United'],
    desc: ['量具、判定与争议。', 'Gauges, verdicts and arguments.'],
    topic: 'quality',
  },
  {
    name: ['改善提案工坊', 'Ideas Workshop'],
    desc: ['把点子变成提案。', 'Turning ideas into proposals.'],
    topic: 'lean',
  },
  {
    name: ['表格高手', 'Masters of the Sheet'],
    desc: ['公式、透视表与自动化。', 'Formulas, pivots and automation.'],
    topic: 'digital',
  },
  {
    name: ['内训师之家', 'Home of the In-house Trainers'],
    desc: ['课件、演练与点评。', 'Slides, rehearsals and feedback.'],
    topic: 'leadership',
  },
  {
    name: ['急救员小组', 'First Aiders'],
    desc: ['每季度一次复训。', 'A refresher every quarter.'],
    topic: 'safety',
  },
  {
    name: ['节能小队', 'Energy Savers'],
    desc: ['关灯、关气、关水龙头。', 'Lights, air and taps: off.'],
    topic: 'lean',
  },
]

/**
 * Titles are plain text and contents are HTML. The second notice embeds a video as an iframe
 * inside a ql-video block, so a filter that removes iframes would leave its text pointing at
 * nothing. The address has no host and is resolved against the page's own.
 */
export const notices: readonly { title: Words; content: Words }[] = [
  {
    title: ['本月分享会改到周四', "This Month's Meeting Is on Thursday"],
    content: [
      '<p>地点不变，<b>周四 16:30</b>，二楼培训室。请带上一张整改前后的照片。</p>',
      '<p>Same place, <b>Thursday 4:30 pm</b>, training room on the second floor. Bring a picture from before and after.</p>',
    ],
  },
  {
    title: ['发帖前请先搜一搜', 'Have a Look Before You Post'],
    content: [
      '<p>同样的问题集中在一个帖子里，答案更好找。怎么搜，看这段视频：</p><div class="ql-video"><iframe src="/default/M00/lesson.mp4"></iframe></div>',
      '<p>One question, one post: that way the answer is found. How to search:</p><div class="ql-video"><iframe src="/default/M00/lesson.mp4"></iframe></div>',
    ],
  },
]
/**
 * The limit on works stands only in the wording. Whoever makes a task from an entry has to set
 * worksMaxNum to agree with it: 3 for the first, and null, which means no limit, for the second.
 */
export const tasks: readonly { title: Words; content: Words }[] = [
  {
    title: ['晒一晒您的工位', 'Show Us Your Workplace'],
    content: [
      '<p>写一篇短文，说说工位上最顺手的一处改善，最多交三篇。</p>',
      '<p>A short article on the one thing that works best at your place. Up to three per person.</p>',
    ],
  },
  {
    title: ['每日一拍', 'A Picture a Day'],
    content: [
      '<p>看到好做法就拍下来，配一句话，交多少都行。</p>',
      '<p>Take a picture of whatever works well and add a line. Hand in as many as you like.</p>',
    ],
  },
]
