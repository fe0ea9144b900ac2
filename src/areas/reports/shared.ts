// The builders and fields that other areas use for their periodic reports.
export { contractReport, highAndLow, temperatures, week, type ContractReport } from './contractReport'
export { workReport } from './workReport'
