import { existsSync } from 'node:fs'
import { expect, test, vi } from 'vitest'
import config from '../../capacitor.config'
import { networkType } from './network'
import { upload } from './upload'

const getStatus = vi.hoisted(() => vi.fn())
vi.mock('@capacitor/network', () => ({ Network: { getStatus } }))
vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => 'android' })

test.each(['wifi', 'none'])('a connection of type %s without internet is taken for what it is', async (type) => {
  getStatus.mockResolvedValue({ connected: false, connectionType: type })
  expect(await networkType()).toBe(type)
})

test('a file keeps its name where the page’s call is blocked and the system sends it', async () => {
  const names: string[] = []
  class Call {
    upload = {}
    blocked = false
    onload = () => {}
    onerror = () => {}
    open() {}
    send(form: FormData) {
      const { name } = form.get('files') as File
      names.push(this.blocked ? name : Buffer.from(name, 'latin1').toString())
      if (this.blocked) this.onerror()
      else this.onload()
    }
  }
  vi.stubGlobal('XMLHttpRequest', Call)
  vi.stubGlobal('CapacitorWebXMLHttpRequest', {
    open(this: Call) {
      this.blocked = true
    },
  })
  const form = new FormData()
  form.append('files', new File(['x'], '上部"结构".pdf'))
  await upload('http://server', form, { headers: {}, progress() {}, signal: new AbortController().signal })
  expect(names).toEqual(['上部"结构".pdf', '上部%22结构%22.pdf'])
})

test('the page that an old web view is sent to is part of the build', () => {
  expect(existsSync(`public/${config.server?.errorPath}`)).toBe(true)
})
