/*
 * Draws map tiles as SVG, with no image files behind them. The whole city is one drawing, made
 * once at load in the pixels of a single zoom level, with its origin at the middle of the
 * projects. A request turns zoom, column and line into a window on that drawing, so neighbouring
 * tiles join without a seam.
 */
import { Hono } from 'hono'
import { Dice } from '../../records/random'

const side = 256
/** The city is drawn in the pixels of this zoom level, around the middle of its projects. */
const drawnAt = 12
/**
 * The world is 256 × 4096 = 1,048,576 pixels wide at this level.
 */
const world = side * 2 ** drawnAt
/**
 * The Web Mercator projection of the centre's longitude and latitude. Here x comes to about
 * 869,817.
 */
const middle = {
  x: world * (118.62802 / 360 + 0.5),
  y: world * (0.5 - Math.asinh(Math.tan((32.05881 * Math.PI) / 180)) / (2 * Math.PI)),
}

const dice = new Dice('江城')
/**
 * Made once and shared by all tiles. Streets drawn anew for each tile would break off at its
 * edges.
 */
const streets = Array.from({ length: 900 }, () => {
  const [x, y] = [dice.between(-460, 460, 14), dice.between(-460, 460, 14)]
  return `M${x} ${y}${dice.pick(['h', 'v'])}${dice.between(42, 150, 14)}`
}).join('')

const avenues = 'M-520-84H560M-520 28H560M-520 154H560M-520-238H560M-126-520V560M14-520V560M140-520V560M294-520V560'
const ring = 'M-150-190H170Q250-190 250-110V130Q250 210 170 210H-150Q-230 210-230 130V-110Q-230-190-150-190'
const river = 'M-900 700C-500 520-330 190-150 110S0 20 40-50S190-170 330-260S700-480 900-800'
const places: [name: string, x: number, y: number][] = [
  ['高新区', -78, -42],
  ['滨江区', 22, 62],
  ['城东新区', 122, -14],
  ['梅岭', -190, -128],
  ['东湖', 96, 132],
]

const city = `
<path d="M-260-150q40-50 100-20t20 70-90 20-30-70M-110 4h44v30h-44zM96-140h50v36H96zM-40 130h40v50h-40zM150 20h60v34h-60z" fill="#d5e8d0"/>
<g fill="none" stroke-linecap="round">
  <path d="${streets}" transform="rotate(-14)" stroke="#fff" stroke-width="1.4"/>
  <path d="${river}" stroke="#b7d4f0" stroke-width="24"/>
  <path d="M60 110q30-26 62-6t6 46-58 6-10-46" fill="#b7d4f0"/>
  <path d="${avenues}" transform="rotate(-14)" stroke="#fff" stroke-width="3.6"/>
  <path d="${ring}" transform="rotate(-14)" stroke="#f6dfa8" stroke-width="4"/>
</g>`

/** Draws a map tile of the made-up city that the samples lie in. Names keep their size at every zoom level. */
function tile(zoom: number, column: number, line: number) {
  // The size of one screen pixel in units of the drawing: 1 at zoom 12, 4 at zoom 10, 0.25 at zoom
  // 14. The font size is multiplied by it to cancel the scaling.
  const pixel = 2 ** (drawnAt - zoom)
  const span = side * pixel
  // Names appear from zoom 11 on. Further out they would crowd each other.
  const names = zoom < drawnAt - 1 ? [] : places.map(([name, x, y]) => `<text x="${x}" y="${y}">${name}</text>`)
  // Moves the tile's corner into the drawing's coordinates. At zoom 12, column 3397 starts at
  // 869,632, so `left` is about -185.
  const [left, top] = [column * span - middle.x, line * span - middle.y]
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}" viewBox="${left} ${top} ${span} ${span}">
<rect x="${left}" y="${top}" width="${span}" height="${span}" fill="#eceff3"/>${city}
<g font-family="sans-serif" font-size="${14 * pixel}" text-anchor="middle" fill="#667085">${names.join('')}</g></svg>`
}

export const mapTiles = new Hono().get('/map/:z{\\d+}/:x{\\d+}/:y{\\d+}', (c) => {
  const { z, x, y } = c.req.param()
  return c.body(tile(Number(z), Number(x), Number(y)), 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'max-age=3600',
  })
})
