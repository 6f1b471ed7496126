/*
 * Builds the sample data of the mall: categories, goods, pickup stations and notices. The tables
 * hold the raw values, and makeGoodsBook turns their rows into records with ids made from kind and
 * position. Texts are kept as Chinese and English pairs and handed to bilingual apart from the
 * other fields. Categories are built first because the goods take their ids from them.
 */
import { picturePath } from '~/local/site/pictures'
import { fromNow, bilingual, makeId } from '~/local/site/types'

const DAY = 86_400_000

/**
 * The order matters: Chinese comes first in every pair given to bilingual.
 */
type Text = readonly [zh: string, en: string]
/**
 * Goods refer to these by position, so 1 means the devices. Putting a new one anywhere but at the
 * end moves goods to another category and changes the ids.
 */
const CATEGORIES: Text[] = [
  ['图书文具', 'Books and desk'],
  ['数码配件', 'Devices'],
  ['生活用品', 'Everyday things'],
  ['福利卡券', 'Vouchers'],
]
/** Name, category, points, pieces left, pieces exchanged, picture. */
const GOODS: [name: Text, category: number, integral: number, inventory: number, saleCount: number, picture: string][] =
  [
    [['《精益思想》', 'A book on lean'], 0, 300, 24, 84, 'volume'],
    [['保温杯', 'Flask'], 2, 560, 12, 72, 'flask'],
    [['降噪耳机', 'Headphones'], 1, 3200, 3, 60, 'headphones'],
    [['运动手环', 'Fitness band'], 1, 1080, 0, 48, 'band'],
    [['帆布工具包', 'Canvas tool bag'], 2, 1340, 8, 36, 'bag'],
    [['早餐券', 'Breakfast voucher'], 3, 60, 240, 224, 'ticket'],
    [['《看得见的管理》', 'A book on visual management'], 0, 320, 15, 31, 'atlas'],
    [['活页笔记本', 'Ring binder'], 0, 90, 66, 118, 'binder'],
    [['无线鼠标', 'Wireless mouse'], 1, 480, 20, 42, 'mouse'],
    [['折叠雨伞', 'Folding umbrella'], 2, 260, 31, 57, 'umbrella'],
    [['半天调休券', 'Half a day off'], 3, 2400, 5, 9, 'holiday'],
    [['咖啡券', 'Coffee voucher'], 3, 80, 180, 196, 'cup'],
  ]

export interface SiteGoods {
  id: string
  name: string
  masterImgPath: string
  images: { path: string }[]
  integral: number
  saleCount: number
  inventory: number
  /**
   * The id of one of the categories in the same book, not the position used in the table.
   */
  categoryId: string
  shelfTime: number
  description: string
}

/** What the mall has. Tests read and change it with `site.state('mall goods', makeGoodsBook)`. */
export function makeGoodsBook() {
  // Every call builds new records, so a changed inventory in one book leaves the table and other
  // books as they were.
  const categories = CATEGORIES.map((categoryName, n) =>
    bilingual({ id: makeId('goods category', n) }, { categoryName }),
  )
  // The position sets both the id and the shelf time, which goes back three days per row: the
  // first row is new now, the fifth, at position 4, twelve days old. A row's category must be a
  // valid position, from 0 to 3, since the lookup is asserted to succeed.
  const goods = GOODS.map(([name, category, integral, inventory, saleCount, picture], n): SiteGoods => {
    // Used as the master picture and again as the first of the images, so both show the same one;
    // the gift picture follows for all goods.
    const path = picturePath(picture)
    return bilingual(
      {
        id: makeId('goods', n),
        masterImgPath: path,
        images: [{ path }, { path: picturePath('gift') }],
        integral,
        saleCount,
        inventory,
        categoryId: categories[category]!.id,
        shelfTime: fromNow(-n * 3 * DAY),
      },
      {
        name,
        description: [
          '<p>兑换后三个工作日内发出，也可以到自提点领取。</p>',
          '<p>Sent within three working days, or yours to collect at a pickup point.</p>',
        ],
      },
    )
  })
  // The first two share an area, and the first and third share a point name. Only area and point
  // together tell a station, which is how makeOrder looks it up.
  const stations = (
    [
      [
        ['总装园区', 'Assembly site'],
        ['一号门服务台', 'Gate 1 desk'],
      ],
      [
        ['总装园区', 'Assembly site'],
        ['食堂二楼', 'Canteen, second floor'],
      ],
      [
        ['研发园区', 'Research site'],
        ['一号门服务台', 'Gate 1 desk'],
      ],
    ] as const
  ).map(([area, pickUpPoint], n) => bilingual({ id: makeId('pickup station', n) }, { area, pickUpPoint }))
  // The number is the age in days, negated for the publish time. Each notice gets its own empty
  // set of readers, and only the first has a summary, the others an empty one in both languages.
  const notices = (
    [
      ['新品上架', 'New in the mall', 3],
      ['节假日发货安排', 'Deliveries over the holiday', 9],
      ['自提点开放时间', 'When pickup points are open', 20],
    ] as const
  ).map(([zh, en, days], n) =>
    bilingual(
      { id: makeId('mall notice', n), publishTime: fromNow(-days * DAY), readers: new Set<string>() },
      {
        title: [zh, en],
        publisher: ['人力资源部', 'People and Learning'],
        summary: n ? ['', ''] : ['图书、咖啡券等十二件新品。', 'Twelve new things, from books to coffee.'],
        content: [
          '<p>工作日 <strong>8:00 至 18:00</strong> 可以领取，详情见<a href="https://starriver.example/mall"><b>积分商城说明</b></a>。</p>',
          '<p>Collect on working days <strong>from 8 to 18</strong>. More in <a href="https://starriver.example/mall"><b>about the mall</b></a>.</p>',
        ],
      },
    ),
  )
  return { categories, goods, stations, notices }
}
