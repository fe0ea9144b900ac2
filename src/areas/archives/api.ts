import { get, post } from '@/server/request'

export const getArchiveDirectoryList = post('/pm/Archive/v1/archiveDirectory/getArchiveDirectoryList')
export const getArchiveDirectoryByadIdOrpId = get('/pm/Archive/v1/archiveDirectory/getArchiveDirectoryByadIdOrpId')
export const getAllArchiveDirectoryByPid = post('/pm/Archive/v1/archiveDirectory/getAllArchiveDirectoryByPid')

export const getArchiveList = post('/pm/Archive/v1/archive/getArchiveList')

export const getArchiveFileStatistics = post('/pm/Archive/v1/archiveFile/getArchiveFileStatistics')

export const getArchiveFilingApplyList = post('/pm/Archive/v1/filingApply/getArchiveFilingApplyList')
export const getArchiveFilingApplyById = get('/pm/Archive/v1/filingApply/getArchiveFilingApplyById')

export const getFileTemplateTreeList = get('/api/v1/FlowManage/getFileTemplateTreeList')

// The platform offers these too; no screen calls them.
export const getArchiveFiletemplateByAdId = get('/pm/Archive/v1/archiveFiletemplate/getArchiveFiletemplateByAdId')
export const getProjectByProOrganization = post('/pm/v1/project/getProjectByProOrganization')
