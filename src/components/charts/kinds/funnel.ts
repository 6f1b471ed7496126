export { FunnelChart as chart } from 'echarts/charts'
