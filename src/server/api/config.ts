import { get, post, rowsOf } from '@/server/request'

export const GetConfigValuesByCodes = get<Record<string, unknown>>('/api/v1/SystemManage/GetConfigValuesByCodes')
export const GetConfigList = post<{ conValue: string }[]>('/api/v1/SystemManage/GetConfigList')

/** The server's values of some codes; '' for what it doesn't have, so that the screen keeps its defaults. */
export async function configValues<Code extends string>(...codes: Code[]): Promise<Record<Code, string>> {
  const values = (await GetConfigValuesByCodes({ codes: codes.join(',') })) ?? {}
  return Object.fromEntries(codes.map((code) => [code, String(values[code] ?? '')])) as Record<Code, string>
}

/** A configuration value that is kept as a list: the values of its rows. */
export const configList = async (conCode: string): Promise<string[]> =>
  (await rowsOf(GetConfigList({ page: 1, size: 10, conCode }))).map((row) => row.conValue)
