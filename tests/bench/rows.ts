/** As many rows and fields as the client must carry without slowing down. */
export const rows = Array.from({ length: 2000 }, (_, index) => ({
  id: `${index}`,
  pName: `滨江新城综合开发项目第${index + 1}标段`,
  unit: '江城城市建设投资集团有限公司',
  money: 1_200_000 + index,
  time: '2026-12-26 08:30:00',
  state: index % 8,
}))

export const labels = Array.from({ length: 60 }, (_, index) => `第${index + 1}项`)
