import { existsSync, readFileSync } from 'node:fs'
import { Hono } from 'hono'

// Glyphs by colour: "name glyph". Related functions share a colour.
const drawn: Record<string, string> = {
  '#3b7cf0': `daiban clipboard-list, xiangmu building-2, lixiang file-badge, jihua calendar-range, chengxu workflow,
    login building-2, logo building-2`,
  '#2fa37c': `yiban clipboard-check, yanshou badge-check, jiance microscope, zhiliang shield-check, weibao wrench,
    xungeng route`,
  '#e8873a': `gongdan ticket, cailiao package, shigong hard-hat, biangeng file-diff, qianzheng signature, touzi chart-line,
    shenji search-check`,
  '#7a6ff0': `chaosong copy, sheji drafting-compass, tuzhi ruler, zhuanjia graduation-cap, kaohe award, zhishi book-open,
    dangan archive`,
  '#dd5f5f': `yujing triangle-alert, anquan shield-alert, suopei scale, duban siren, gonggao megaphone`,
  '#2c9fc4': `faqi send, hetong file-signature, zhaobiao gavel, baohan file-lock, zhifu credit-card, zhanghu landmark,
    fenbao handshake, taizhang table-2`,
  '#5f7f9d': `kaoqin fingerprint, qingjia calendar-off, renyuan users, gerenxinxi id-card, xiugaimima lock-keyhole,
    guanyu info, touxiang user-round, huiyi presentation, jianli eye, jiankong cctv, quanjing image,
    ditu map-pinned, ribao notebook-pen, zhoubao calendar-days, yuebao calendar-check`,
}

/** Controls of the client itself: a dark glyph without a ground. */
const controls: Record<string, string> = { system: 'layout-grid', saoma: 'scan-line', back: 'chevron-left' }

const glyphs = new Map<string, { glyph: string; colour: string }>()
for (const [colour, list] of Object.entries(drawn))
  for (const entry of list.split(/,\s+/)) {
    const [name, glyph] = entry.split(' ')
    glyphs.set(name!, { glyph: glyph!, colour })
  }

const colours = Object.keys(drawn)

/** A name that nobody has drawn yet still looks like one of the family. */
const other = (name: string) => ({ glyph: 'file-text', colour: colours[[...name].length % colours.length]! })

function strokes(glyph: string): string {
  const file = `node_modules/lucide-static/icons/${glyph}.svg`
  const svg = readFileSync(existsSync(file) ? file : file.replace(glyph, 'file-text'), 'utf8')
  return svg.slice(svg.indexOf('>', svg.indexOf('<svg')) + 1, svg.lastIndexOf('</svg>'))
}

function draw(name: string): string {
  const control = controls[name]
  const { glyph, colour } = control ? { glyph: control, colour: '#333' } : (glyphs.get(name) ?? other(name))
  const ground = control ? '' : `<rect width="48" height="48" rx="13" fill="${colour}"/>`
  const place = control ? 'scale(2)' : 'translate(10.8 10.8) scale(1.1)'
  const pen = `fill="none" stroke="${control ? colour : '#fff'}" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round"`
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" width="96" height="96">
${ground}<g transform="${place}" ${pen}>${strokes(glyph)}</g></svg>`
}

const pictures = new Map<string, string>()

export const icons = new Hono()

/** Pictures are asked for as PNG files; a browser goes by the type of the answer. */
icons.get('/Icons/:file', (c) => {
  const name = c.req.param('file').replace(/\.\w+$/, '')
  if (!pictures.has(name)) pictures.set(name, draw(name))
  return c.body(pictures.get(name)!, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=86400' })
})
