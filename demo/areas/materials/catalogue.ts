import type { Row } from '../../../src/records'

/** A material as it is delivered, and how its guideline has it tested. */
export interface Material {
  group: string
  metName: string
  type: string
  brand: string
  maker: string
  count: number
  item: string
  basis: string
  samples: string
  cycle: string
}

export const materials: Material[] = `
钢材 | 热轧带肋钢筋 | HRB400E Φ20 | 江钢 | 江城钢铁有限公司 | 60 | 拉伸、弯曲、重量偏差 | GB 1499.2-2024 | 每60吨一组，每组7根 | 3天
钢材 | 热轧光圆钢筋 | HPB300 Φ10 | 江钢 | 江城钢铁有限公司 | 35 | 拉伸、弯曲、重量偏差 | GB 1499.1-2024 | 每60吨一组，每组7根 | 3天
水泥及混凝土 | 普通硅酸盐水泥 | P·O 42.5 | 梅岭 | 梅岭水泥有限公司 | 200 | 凝结时间、安定性、胶砂强度 | GB 175-2023 | 每200吨一组，12千克 | 28天
水泥及混凝土 | 预拌混凝土 | C35 P6 | 城东 | 城东混凝土有限公司 | 480 | 抗压强度、抗渗性能 | GB/T 50081-2019 | 每100立方米一组 | 28天
墙体材料 | 蒸压加气混凝土砌块 | A5.0 B06 600×200×240 | 绿建 | 绿建新型建材有限公司 | 9000 | 干密度、抗压强度 | GB/T 11968-2020 | 每1万块一组 | 7天
防水材料 | 弹性体改性沥青防水卷材 | SBS Ⅱ PY 4mm | 固安 | 固安防水材料有限公司 | 3200 | 拉力、低温柔性、不透水性 | GB 18242-2008 | 每1万平方米一组 | 5天
防水材料 | 聚氨酯防水涂料 | 单组分 Ⅰ型 | 固安 | 固安防水材料有限公司 | 12 | 固体含量、拉伸强度、不透水性 | GB/T 19250-2013 | 每15吨一组，5千克 | 10天
机电设备 | 电力电缆 | WDZ-YJY 4×95+1×50 | 中南 | 中南电缆有限公司 | 1500 | 导体电阻、绝缘厚度 | GB/T 12706.1-2020 | 每批一组，15米 | 5天`
  .trim()
  .split('\n')
  .map((line) => {
    const [group, metName, type, brand, maker, count, item, basis, samples, cycle] = line.split(' | ')
    return { group, metName, type, brand, maker, count: Number(count), item, basis, samples, cycle } as Material
  })

const groups = [...new Set(materials.map(({ group }) => group))]

export const kinds: Row[] = groups.flatMap((group, groupIndex) => {
  const metId = `met${groupIndex + 1}`
  const below = materials.filter((material) => material.group === group)
  return [
    { metId, metName: group, metParentId: '0', metSort: groupIndex + 1 },
    ...below.map(({ metName }, index) => ({
      metId: `${metId}-${index + 1}`,
      metName,
      metParentId: metId,
      metSort: index + 1,
    })),
  ]
})

export const guidelines: Row[] = materials.map(({ group, metName, item, basis, samples, cycle }) => ({
  dgType: group === '机电设备' ? '设备检测' : '见证取样检测',
  dgProductCategory: group,
  dgProduct: metName,
  dgItem: item,
  dgTestBasis: basis,
  dgCount: samples,
  dgCycle: cycle,
}))
