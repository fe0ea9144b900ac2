import { get, post, rowsOf } from '@/server/request'

export const GetConfigValuesByCodes = get<Record<string, unknown>>('/api/v1/SystemManage/GetConfigValuesByCodes')
export const GetConfigList = post<{ conValue: string }[]>('/api/v1/SystemManage/GetConfigList')

/** Configuration values by code, with '' for those that the server doesn't have. */
export async function configValues<Code extends string>(...codes: Code[]): Promise<Record<Code, string>> {
  const values = (await GetConfigValuesByCodes({ codes: codes.join(',') })) ?? {}
  return Object.fromEntries(codes.map((code) => [code, String(values[code] ?? '')])) as Record<Code, string>
}

/** The values of a configuration code that has several rows. */
export const configList = async (conCode: string): Promise<string[]> =>
  (await rowsOf(GetConfigList({ page: 1, size: 10, conCode }))).map((row) => row.conValue)
