export interface DictionaryNode {
  value: string
  title: string
  children: DictionaryNode[]
}

/** "01 施工, 02 货物" as nodes. */
const nodes = (text: string): DictionaryNode[] =>
  text.split(', ').map((entry) => {
    const [value, title] = entry.split(' ')
    return { value: value!, title: title!, children: [] }
  })

export const dictionaries: Record<string, DictionaryNode[]> = {
  Tarvex_LCZT: nodes('0 草稿, 1 审批中, 2 已退回, 7 审批通过'),
}
