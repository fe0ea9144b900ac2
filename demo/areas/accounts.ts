/*
 * Makes bank names, branches and account numbers for the sample company accounts and the requests
 * to change them. The bank and branch lists run in step: rows take both in turn, so the lists must
 * keep the same length and order for a branch to belong to its bank.
 */
import type { Samples } from '../area'
import { Dice } from '../records/random'
import type { Make } from '../records/words'
import { companies } from '../server/people'

const banks = ['中国建设银行', '中国工商银行', '中国农业银行', '江城银行']

export const bank = banks.map((name) => `${name}江城分行`)
/**
 * Four fixed digits and 16 drawn from the seeded dice make 20.
 */
export const bankAccount = (seed: string) => `3305${new Dice(seed).digits(16)}`

/**
 * The change requests reverse both lists, which keeps the pairs: entry 0 becomes entry 3 in each.
 * With four entries, no row gets its old bank as its new one.
 */
const branches = banks.map((name, index) => `${name}江城${['滨江', '高新', '城东', '文化路'][index]}支行`)
const holders = companies.slice(1, 10).map(({ cName }) => cName)
const contractor: Make = ({ contract }) => contract.conPartyBName
const wages: Make = ({ contract }) => `${contract.conPartyBName}农民工工资专户`
const number: Make = ({ dice }) => bankAccount(dice.digits(8))
const branchNumber: Make = ({ dice }) => `3133${dice.digits(8)}`

export const samples: Samples = {
  'pageB/CompanyAccount/BankAccount': {
    words: { baCName: holders, baName: holders, baBank: bank, baBankName: branches },
  },
  'pageB/CompanyAccount/BankAccountChange': {
    words: {
      bacName: contractor,
      bacNameN: contractor,
      bacNameWage: wages,
      bacNameWageN: wages,
      bacNuN: number,
      bacNuWageN: number,
      bacBankNuN: branchNumber,
      bacBankNuWageN: branchNumber,
      bacBank: bank,
      bacBankWage: bank,
      bacBankName: branches,
      bacBankNameWage: branches,
      bacBankN: bank.toReversed(),
      bacBankWageN: bank.toReversed(),
      bacBankNameN: branches.toReversed(),
      bacBankNameWageN: branches.toReversed(),
    },
  },
}
