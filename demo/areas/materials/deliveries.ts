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

function line(eadId: string, place: number, age: number): Row {
  const { metName, type, brand, maker, count } = materials[place % materials.length]!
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
    eadSupplierName: suppliers[place % 2],
    eadSupplierCode: `91330100MA2${place % 2 ? '583016' : '417295'}X`,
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

export const applications: Row[] = states.map((eaState, place) => {
  const eaId = `ea${place + 1}`
  const age = place * 3 + 4
  const { pId, pName, conId, conName } = works[(place * 2) % works.length]!
  const purchase = contracts.find((contract) => contract.pId === pId && contract.conCategory === 3)
  return {
    eaId,
    eaState,
    eaCode: `JCBS-${moment(age).slice(0, 4)}-${String(states.length - place).padStart(3, '0')}`,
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
    eaProjectLocation: places[place % places.length],
    eaWitness: place === 6 ? 0 : 1,
    eaProjectTeam: place % 3 ? 1 : 0,
    ...Object.fromEntries(Object.keys(documents).map((field) => [field, `${eaId}-${field}`])),
    eaFileNmc: '',
    eaFileCd: '',
    eaFileMas: '',
    applyDtls: [0, 1].map((index) => line(`${eaId}-${index + 1}`, place * 2 + index, age)),
    ...createdBy('ea', 'zhangwei', age + 1),
  }
})

/** The older deliveries have gone further; `age` counts the days since they came. */
const handled = applications.map((application, place) => ({ ...application, age: place * 3 + 4 }) as Row).slice(9)

const about = ({ eaId, eaCode, pId, pName, conId, conName }: Row) => ({ eaId, eaCode, pId, pName, conId, conName })

export const inspections: Row[] = handled.map((application, place) => {
  const { conPartyBId, conPartyBName } = contracts.find(({ conId }) => conId === application.conId)!
  const found = { eadBrandOk: '1', eadCountOk: '1', eadStandardTypeOk: '1' }
  return {
    eiId: `ei${place + 1}`,
    eiState: place ? 7 : 1,
    ...about(application),
    eiContractorId: conPartyBId,
    eiContractorName: conPartyBName,
    eiSupervisorName: supervisor!.cName,
    eiDesignName: designer!.cName,
    eiSupplierName: application.applyDtls[0].eadSupplierName,
    eiAcceptTime: moment(application.age - 1),
    eiAcceptPic: photo(`ei${place}`),
    applyDtls: application.applyDtls.map((line: Row) => ({ ...line, eadAcceptCount: line.eadCount, ...found })),
    ...createdBy('ei', 'zhangwei', application.age - 1),
  }
})

function sample(line: Row, { age, eaProjectLocation }: Row, place: number): Row {
  const { item, basis, samples } = materials.find(({ metName }) => metName === line.metName)!
  return {
    ...line,
    wdId: `${line.eadId}-sample`,
    wdCode: String(place + 1).padStart(3, '0'),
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

export const samplings: Row[] = handled.map((application, place) => {
  const [contact, deliverer, witness] = ['linyan', 'sunli', 'hutao'].map((account) => userByAccount(account)!)
  const taken = moment(application.age - 2)
  return {
    wiId: `wi${place + 1}`,
    wiState: place ? 7 : 1,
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
    wiPicture: photo(`wi${place}`),
    wiSamplingSupervisor: `wi${place + 1}-stamped`,
    witnessDtls: application.applyDtls.map((line: Row, index: number) => sample(line, application, index)),
    ...createdBy('wi', 'zhangwei', application.age - 2),
  }
})

export const reports: Row[] = samplings.slice(1).map((sampling, place) => {
  const age = handled[place + 1]!.age - 10
  const passed = place !== 2
  return {
    irId: `ir${place + 1}`,
    irState: place ? 7 : 1,
    ...about(sampling),
    wiId: sampling.wiId,
    irName: `${sampling.witnessDtls[0].metName}检测报告`,
    irResult: passed ? 1 : 0,
    irDate: moment(age),
    irRemark: passed ? '所检项目均符合标准要求。' : '有一项指标不符合标准要求，须双倍取样复检。',
    ...createdBy('ir', 'linyan', age),
  }
})
