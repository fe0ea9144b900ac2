/*
 * Builds the claim and counterclaim families with one factory, so a change to `claim` reaches
 * both. They share endpoints, list lines and details; the directory, the names, the template code
 * and the `claimType` filter differ. That filter keeps the two lists apart, while details are
 * loaded through the same endpoint for either type.
 */
import { amount, dateTime, dictionary, family, map } from '@/records'
import { getPcClaimById, getPcClaimList } from './api'

/** Claims and counterclaims are one record, told apart by `claimType`. */
const claim = (code: string, name: string, claimType: number) =>
  family({
    directory: `pageM/ContractPay/PerformanceClaim/${code}`,
    name,
    key: 'claimId',
    list: {
      load: getPcClaimList,
      filter: { claimType },
      search: 'pName',
      title: 'pName',
      lines: [
        ['合同名称：', 'conName'],
        ['索赔事项标题：', 'claimTitle'],
        ['创建时间：', 'claimCreateTime', dateTime],
        ['创建人：', 'claimCreateUname'],
      ],
      state: 'claimState',
    },
    details: {
      load: getPcClaimById,
      pieces: [
        ['项目名称', 'pName'],
        ['合同名称', 'conName'],
        ['甲方', 'claimFpName'],
        ['乙方', 'claimSpName'],
        ['合同金额(元)', 'claimConMoney', amount],
        ['合同状态', 'claimConState', dictionary('Tarvex_HTZT')],
        ['索赔事项标题', 'claimTitle'],
        {
          kind: 'cards',
          heading: '索赔对象',
          rows: 'pcClaimDtls',
          title: 'cdCName',
          lines: [
            ['索赔类型：', 'cdType', map({ 0: '工期索赔', 1: '费用索赔', 2: '工期索赔、费用索赔' })],
            ['工期索赔天数：', 'cdDuration'],
            ['费用索赔金额(元)：', 'cdCost', amount],
          ],
        },
        ['内容', 'claimContent'],
      ],
      task: { taskname: name, templatecode: code, projectid: 'pId' },
    },
  })

/**
 * The code serves as both the directory's last part and the template code, so changing it moves
 * the pages and the flow together.
 */
export const Claim = claim('Claim', '索赔', 0)
export const Counterclaim = claim('Counterclaim', '反索赔', 1)
