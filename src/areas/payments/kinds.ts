import { dictionary, type Env, type Row } from '@/records'

/** The format for both `payType` and `payTypeDetailed`. */
export const typeName = dictionary('Tarvex_ZFLX', '01', '02', '03')

/** A kind of contract payment. */
export interface Kind {
  name: string
  /** Serves as the directory's last part and the task code. */
  code: string
  template: string
  /** Payments for services use their own flow templates, chosen by `templateOf`. */
  services?: { payTypeDetailed: string; named: string; template: string }[]
}

/** By `payType`. */
export const kinds: Record<string, Kind> = {
  '01': { name: '预付款', code: 'AdvancePay', template: 'AdvancePayConstruction' },
  '02': {
    name: '进度款',
    code: 'ProgressPay',
    template: 'ConstructionProgressPay',
    services: [
      { payTypeDetailed: '0202', named: '进度款支付申请（服务类不含监理费）', template: 'ServiceProgressPay' },
      { payTypeDetailed: '0203', named: '进度款支付申请（服务类含监理费）', template: 'SuprServiceProgressPay' },
    ],
  },
  '03': {
    name: '结算款',
    code: 'SettlementPay',
    template: 'ConstructionSettlementPay',
    services: [
      { payTypeDetailed: '0302', named: '结算款申请（服务类不含监理费）', template: 'ServiceSettlementPay' },
      { payTypeDetailed: '0303', named: '结算款申请（服务类含监理费）', template: 'SuServiceSettlementPay' },
    ],
  },
  '04': { name: '质保金', code: 'RetentionPay', template: 'RetentionPay' },
}

export function taskNameOf(kind: Kind, payment: Row, env: Env): string {
  const [type, detailed] = [payment.payType, payment.payTypeDetailed].map((code) => typeName(code, payment, env))
  return `${type || kind.name}${detailed ? `(${detailed})` : ''}`
}

/**
 * A payment's flow template. A service payment is recognised by the dictionary's name for its type, or by
 * `payTypeDetailed` if no name matches or the dictionary hasn't loaded.
 */
export function templateOf(kind: Kind, payment: Row, env: Env): string {
  const taskname = taskNameOf(kind, payment, env)
  const service =
    kind.services?.find(({ named }) => taskname.includes(named)) ??
    kind.services?.find(({ payTypeDetailed }) => payTypeDetailed === payment.payTypeDetailed)
  return (service ?? kind).template
}
