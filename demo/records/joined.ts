import type { Row } from '../../src/records'

/** The members that name another record. */
const references = ['conId', 'secId', 'pId']

const isJoined = (member: string) => /(^s|S)tate$|Create(Time|User[Nn]ame|Uname)$/.test(member)

/**
 * What a real platform's answers also hold of the contract, section and project that a record names: their states, and
 * when and by whom they were made and changed.
 */
export function joinedTo(row: Row, ownKey: string, find: (id: unknown) => { row: Row } | undefined): Row {
  const joined: Row = {}
  for (const reference of references.filter((name) => name !== ownKey)) {
    const other = find(row[reference])?.row
    if (!other) continue
    const beside = (name: string) => reference.replace('Id', name)
    joined[beside('UpdateTime')] = other[beside('CreateTime')]
    joined[beside('UpdateUname')] = '系统管理员'
    for (const member of Object.keys(other).filter(isJoined)) joined[member] = other[member]
  }
  return joined
}
