/**
 * Holds the texts of a learning map as plain data: eight chapters, each with a name and a list of
 * steps. Every text is a fixed pair, Chinese first and English second, so a reader picks by index
 * 0 or 1 and a swapped pair would show the wrong language. The chapters take turns with seven and
 * eight steps, 4 × 7 + 4 × 8 = 60, and adding or dropping a step changes that total. Nothing here
 * has an id: the order of the arrays is all that places a chapter or a step.
 */
type Words = readonly [zh: string, en: string]
export interface MapChapter {
  name: Words
  /**
   * In the order they are walked. The data below has seven or eight to a chapter, but the type
   * doesn't hold anyone to that number.
   */
  steps: Words[]
  /**
   * Lies beside the way and isn't counted among the sixty steps. Five of the eight chapters have
   * one, so a reader must cope with undefined.
   */
  extra?: Words
}

/** The way through the learning map: sixty steps, and what lies beside it. */
export const digitalFactory: MapChapter[] = [
  {
    name: ['认识工厂', 'Meet the Factory'],
    extra: ['厂区全景', 'The Site from Above'],
    steps: [
      ['一天的产线', 'A Day on the Line'],
      ['从订单到交付', 'From Order to Delivery'],
      ['物料怎么走', 'How Material Moves'],
      ['看懂车间看板', 'Reading the Board'],
      ['五个常用指标', 'Five Key Figures'],
      ['谁在用数据', 'Who Uses the Data'],
      ['安全第一', 'Safety First'],
    ],
  },
  {
    name: ['会说话的设备', 'Machines That Talk'],
    extra: ['传感器小史', 'A Short History of Sensors'],
    steps: [
      ['温度传感器', 'Temperature'],
      ['振动传感器', 'Vibration'],
      ['扭矩与压力', 'Torque and Pressure'],
      ['条码与电子标签', 'Bar Codes and Tags'],
      ['设备联网', 'Connecting a Machine'],
      ['采集频率', 'How Often to Measure'],
      ['数据缺失怎么办', 'When Data Is Missing'],
      ['现场小测', 'A Check on the Floor'],
    ],
  },
  {
    name: ['看见数据', 'Seeing the Data'],
    steps: [
      ['趋势图', 'Trend Charts'],
      ['排列图', 'Pareto Charts'],
      ['控制图', 'Control Charts'],
      ['设备综合效率', 'Equipment Effectiveness'],
      ['异常报警', 'Alarms'],
      ['班次对比', 'Comparing Shifts'],
      ['一页日报', 'The One-Page Report'],
    ],
  },
  {
    name: ['机器人同事', 'Robot Colleagues'],
    extra: ['协作机器人问答', 'Cobot Questions'],
    steps: [
      ['机器人能做什么', 'What Robots Can Do'],
      ['安全围栏与光幕', 'Fences and Light Curtains'],
      ['示教器入门', 'The Teach Pendant'],
      ['抓手的选择', 'Choosing a Gripper'],
      ['协作模式', 'Working Side by Side'],
      ['节拍怎么算', 'Working Out the Cycle'],
      ['日常点检', 'Daily Checks'],
      ['小故障自己修', 'Small Repairs'],
    ],
  },
  {
    name: ['聪明的仓库', 'The Clever Warehouse'],
    steps: [
      ['库位编码', 'Naming the Shelves'],
      ['先进先出', 'First In, First Out'],
      ['无人搬运车', 'Driverless Carts'],
      ['亮灯拣选', 'Pick by Light'],
      ['盘点不停线', 'Counting Without a Stop'],
      ['安全库存', 'Safety Stock'],
      ['呼叫物料', 'Calling for Parts'],
    ],
  },
  {
    name: ['质量在线', 'Quality Online'],
    extra: ['一颗螺栓的档案', 'The File of One Bolt'],
    steps: [
      ['首件检验', 'The First Piece'],
      ['视觉检测', 'Cameras That Inspect'],
      ['测量系统', 'Measuring Systems'],
      ['追溯码', 'Trace Codes'],
      ['八步法', 'Eight Steps to a Cause'],
      ['防错装置', 'Mistake-Proofing'],
      ['客户反馈', 'What Customers Say'],
      ['质量门', 'Quality Gates'],
    ],
  },
  {
    name: ['节能的产线', 'A Line That Saves'],
    steps: [
      ['电表在哪里', 'Where the Meters Are'],
      ['空压机漏气', 'Leaks in the Air Line'],
      ['待机也费电', 'Standby Costs Too'],
      ['余热利用', 'Using Waste Heat'],
      ['照明改造', 'Better Light'],
      ['水的循环', 'Water in a Loop'],
      ['减碳账本', 'The Carbon Ledger'],
    ],
  },
  {
    name: ['动手改善', 'Your Own Improvement'],
    extra: ['往期优秀提案', 'Ideas That Worked'],
    steps: [
      ['发现一个问题', 'Find a Problem'],
      ['拍下现状', 'Picture the Present'],
      ['问五次为什么', 'Ask Why Five Times'],
      ['画出改善方案', 'Sketch a Better Way'],
      ['小范围试行', 'Try It Small'],
      ['用数据验证', 'Prove It with Data'],
      ['写成标准', 'Make It the Standard'],
      ['分享给大家', 'Share It'],
    ],
  },
]
