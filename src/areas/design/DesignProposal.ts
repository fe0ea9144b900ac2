/*
 * Describes the 项目建议书 records: a list that allows creation, a details view with its approval task,
 * and a form. The list is searched by the proposal's own name, `dpName`, although its cards are
 * titled with the project's name, which is why the search box has its own placeholder.
 */
import { amount, dateTime, family, input } from '@/records'
import { createOrUpdateDesignProposal, getDesignProposalById, getDesignProposalList } from './api'

/**
 * The form has two attachment inputs. The one for 估算清单文件 is set apart by the relation
 * `dpInvestmentFile`, and the `files` piece in the details must name the same relation to show
 * those files. The task's `projectid` is the fixed word `ALL`, where `DesignInitial` gives `pId`.
 */
export const DesignProposal = family({
  directory: 'pageF/Design/DesignProposal',
  name: '项目建议书',
  code: 'DesignProposal',
  key: 'dpId',
  list: {
    load: getDesignProposalList,
    search: 'dpName',
    placeholder: '搜索项目建议书名称',
    title: 'pName',
    lines: [
      ['项目建议书编制单位：', 'dpFeasibilityUnitName'],
      ['申报投资估算(元)：', 'dpInvestment', amount],
      ['创建时间：', 'dpCreateTime', dateTime],
      ['创建人：', 'dpCreateUname'],
    ],
    state: 'dpState',
    canCreate: true,
  },
  details: {
    load: getDesignProposalById,
    pieces: [
      ['项目名称', 'pName'],
      ['申报投资估算(元)', 'dpInvestment', amount],
      ['备注', 'dpRemark'],
      ['创建人', 'dpCreateUname'],
      ['创建时间', 'dpCreateTime', dateTime],
      { kind: 'files', label: '估算清单文件', relation: 'dpInvestmentFile' },
    ],
    task: { taskname: '项目建议书', templatecode: 'DesignProposal', projectid: 'ALL' },
  },
  form: {
    save: createOrUpdateDesignProposal,
    fields: [
      input.project({ required: '项目不能为空！' }),
      input.text('项目建议书名称:', 'dpName', { required: '项目建议书名称不能为空！', mark: false }),
      input.number('申报投资估算(元):', 'dpInvestment', {
        required: '申报投资估算金额不能为空！',
        mark: false,
        placeholder: '请输入金额',
      }),
      input.company(
        '可研编制单位:',
        { dpFeasibilityUnitName: 'cName', dpFeasibilityUnitId: 'cId' },
        { screen: 'user' },
      ),
      input.company('估算审核单位:', { dpEstimationUnitName: 'cName', dpEstimationUnitId: 'cId' }, { screen: 'suser' }),
      input.area('备注', 'dpRemark', { placeholder: '请输入备注' }),
      input.attachments('估算清单文件：', { relation: 'dpInvestmentFile', ids: 'dpInvestmentFileIds' }),
      input.attachments(),
    ],
  },
})
