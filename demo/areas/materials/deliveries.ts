import type { Row } from '../../../src/records'
import { Dice, moment } from '../../records/random'
import { companyById, userByAccount } from '../../server/people'
import { contracts } from '../contracts/contracts'
import { kinds, materials } from './catalogue'

const [supervisor, designer, laboratory] = ['4', '5', '8'].map(companyById)
const suppliers = ['江城建材供应链有限公司', '恒通物资贸易有限公司']
const places = ['1#楼地下室底板', '2#楼三至五层主体', '地下室外墙', '3#楼二次结构', '变配电室']
const works = contracts.filter(
  ({ conCategory, conSup, conState, conPlanStartDate }) =>
    conCategory === 1 && conSup === '0' && conState === '02' && conPlanStartDate < moment(60),
)

/** A relation of the file service with one photo behind it. */
const photo = (name: string) => `sample-${name}-00`

function createdBy(prefix: string, account: string, daysAgo: number) {
  const { uId, uName, cId, cName, cCreditCode } = userByAccount(account)!
  const created = { CreateUid: uId, CreateUname: uName, CreateTime: moment(daysAgo, 9 * 60 + daysAgo * 7) }
  return {
    cId,
    cName,
    cCreditCode,
    ...Object.fromEntries(Object.entries(created).map(([name, value]) => [prefix + name, value])),
  }
}

function line(eadId: string, index: number, age: number): Row {
  const { metName, type, brand, maker, count } = materials[index % materials.length]!
  const dice = new Dice(eadId)
  return {
    eadId,
    metId: kinds.find((kind) => kind.metName === metName)!.metId,
    metName,
    eadStandardType: type,
    eadCount: count,
    eadBrandName: brand,
    eadManufacturer: maker,
    eadSupplierId: '',
    eadSupplierName: suppliers[index % 2],
    eadSupplierCode: `91330100MA2${index % 2 ? '583016' : '417295'}X`,
    eadSupplyOrderNo: `GH${dice.digits(8)}`,
    eadBatchNumber: `P${dice.digits(7)}`,
    eadSupplyOrderNoDate: moment(age + 1),
    eadProductDate: moment(age + dice.between(5, 20)),
    eadProductionAddress: '江城市临港工业园',
    eadRemark: '',
  }
}

/** The documents that come with every delivery, by the application's field that holds them. */
export const documents = { eaFilePc: '产品合格证.pdf', eaFilePtr: '出厂检验报告.pdf', eaFileInvoice: '发货单.pdf' }

const states = [1, 7, 7, 0, 7, 2, 7, 7, 1, 7, 7, 7, 7, 7, 7, 7]

export const applications: Row[] = states.map((eaState, index) => {
  const eaId = `ea${index + 1}`
  const age = index * 3 + 4
  const { pId, pName, conId, conName } = works[(index * 2) % works.length]!
  const purchase = contracts.find((contract) => contract.pId === pId && contract.conCategory === 3)
  return {
    eaId,
    eaState,
    eaCode: `JCBS-${moment(age).slice(0, 4)}-${String(states.length - index).padStart(3, '0')}`,
    eaDate: moment(age),
    pId,
    pName,
    conId,
    conName,
    eaSupervisorId: supervisor!.cId,
    eaSupervisorName: supervisor!.cName,
    eaDesignId: designer!.cId,
    eaDesignName: designer!.cName,
    eaPurchaseContract: purchase?.conId ?? '',
    eaPurchaseContractName: purchase?.conName ?? '',
    eaProjectLocation: places[index % places.length],
    eaWitness: index === 6 ? 0 : 1,
    eaProjectTeam: index % 3 ? 1 : 0,
    ...Object.fromEntries(Object.keys(documents).map((field) => [field, `${eaId}-${field}`])),
    eaFileNmc: '',
    eaFileCd: '',
    eaFileMas: '',
    applyDtls: [0, 1].map((nth) => line(`${eaId}-${nth + 1}`, index * 2 + nth, age)),
    ...createdBy('ea', 'zhangwei', age + 1),
  }
})

/** The older deliveries have gone further; `age` counts the days since they came. */
const handled = applications.map((application, index) => ({ ...application, age: index * 3 + 4 }) as Row).slice(9)

const about = ({ eaId, eaCode, pId, pName, conId, conName }: Row) => ({ eaId, eaCode, pId, pName, conId, conName })

export const inspections: Row[] = handled.map((application, index) => {
  const { conPartyBId, conPartyBName } = contracts.find(({ conId }) => conId === application.conId)!
  const found = { eadBrandOk: '1', eadCountOk: '1', eadStandardTypeOk: '1' }
  return {
    eiId: `ei${index + 1}`,
    eiState: index ? 7 : 1,
    ...about(application),
    eiContractorId: conPartyBId,
    eiContractorName: conPartyBName,
    eiSupervisorName: supervisor!.cName,
    eiDesignName: designer!.cName,
    eiSupplierName: application.applyDtls[0].eadSupplierName,
    eiAcceptTime: moment(application.age - 1),
    eiAcceptPic: photo(`ei${index}`),
    applyDtls: application.applyDtls.map((line: Row) => ({ ...line, eadAcceptCount: line.eadCount, ...found })),
    ...createdBy('ei', 'zhangwei', application.age - 1),
  }
})

function sample(line: Row, { age, eaProjectLocation }: Row, index: number): Row {
  const { item, basis, samples } = materials.find(({ metName }) => metName === line.metName)!
  return {
    ...line,
    wdId: `${line.eadId}-sample`,
    wdCode: String(index + 1).padStart(3, '0'),
    wdSampleGroups: '1',
    wdItem: item,
    wdTestBasis: basis,
    wdStipulateSampleSize: samples,
    wdActualSampleSize: '1组',
    wdEntrustedTime: moment(age - 2).slice(0, 10),
    wdActualInspectionLot: `JY${line.eadBatchNumber.slice(1)}`,
    wdActualPlace: eaProjectLocation,
    wdRemark: '',
  }
}

export const samplings: Row[] = handled.map((application, index) => {
  const [contact, deliverer, witness] = ['linyan', 'sunli', 'hutao'].map((account) => userByAccount(account)!)
  const taken = moment(application.age - 2)
  return {
    wiId: `wi${index + 1}`,
    wiState: index ? 7 : 1,
    ...about(application),
    wiFrequency: 1,
    wiUnitId: laboratory!.cId,
    wiUnitName: laboratory!.cName,
    wiUnitContacts: contact!.uName,
    wiUnitContactsTel: contact!.uMobile,
    wiDeliveryman: deliverer!.uName,
    wiDeliverymanTel: deliverer!.uMobile,
    wiWitness: witness!.uName,
    wiWitnessTel: witness!.uMobile,
    wiOrderNo: new Dice(application.eaId).digits(10),
    wiSamplingMethod: '现场随机抽样',
    wiSamplingStartDate: taken,
    wiSamplingEndDate: taken,
    wiStartDate: taken,
    wiEndDate: moment(application.age - 9),
    wiEnsureSample: '见证员全程旁站，样品现场封样并加贴唯一性标识。',
    wiPicture: photo(`wi${index}`),
    wiSamplingSupervisor: `wi${index + 1}-stamped`,
    witnessDtls: application.applyDtls.map((line: Row, nth: number) => sample(line, application, nth)),
    ...createdBy('wi', 'zhangwei', application.age - 2),
  }
})

export const reports: Row[] = samplings.slice(1).map((sampling, index) => {
  const age = handled[index + 1]!.age - 10
  const passed = index !== 2
  return {
    irId: `ir${index + 1}`,
    irState: index ? 7 : 1,
    ...about(sampling),
    wiId: sampling.wiId,
    irName: `${sampling.witnessDtls[0].metName}检测报告`,
    irResult: passed ? 1 : 0,
    irDate: moment(age),
    irRemark: passed ? '所检项目均符合标准要求。' : '有一项指标不符合标准要求，须双倍取样复检。',
    ...createdBy('ir', 'linyan', age),
  }
})
