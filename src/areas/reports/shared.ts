// What other areas build their periodic reports from.
export { contractReport, highAndLow, temperatures, week, type ContractReport } from './contractReport'
export { workReport } from './workReport'
