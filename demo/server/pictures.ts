/*
 * Makes sample pictures and documents in memory, byte by byte, so that the demo needs no binary
 * files for them. A picture is computed pixel by pixel and packed into PNG chunks, and a document
 * is put together as text with a table of byte offsets.
 */
import { crc32, deflateSync } from 'node:zlib'

/**
 * The length counts the data alone, but the checksum covers the type as well.
 */
function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type), data])
  const ends = Buffer.alloc(8)
  ends.writeUInt32BE(data.length, 0)
  ends.writeUInt32BE(crc32(body), 4)
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)])
}

/** A PNG whose colours a function gives. */
function png(width: number, height: number, colour: (x: number, y: number) => [number, number, number]): Buffer {
  // Each row begins with a filter byte, left at 0 for "no filter", hence the extra 1 here and in
  // the offsets below.
  const lines = Buffer.alloc(height * (width * 3 + 1))
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) lines.set(colour(x, y), y * (width * 3 + 1) + 1 + x * 3)
  const head = Buffer.alloc(13)
  head.writeUInt32BE(width, 0)
  head.writeUInt32BE(height, 4)
  // Eight bits a channel, colour type 2 (RGB). The remaining three bytes stay 0.
  head.set([8, 2], 8)
  return Buffer.concat([
    Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(lines)),
    chunk('IEND', Buffer.alloc(0)),
  ])
}

/** Buildings under a morning sky. */
export function photo(view: number): Buffer {
  // Each column of 70 pixels is one building, 170 to 319 high. With view 1 the second has 170 + 97
  // = 267, so its roof lies at y = 133.
  const height = (x: number) => 170 + ((Math.floor(x / 70) * 97 * view) % 150)
  return png(640, 420, (x, y) => {
    // Rows below the roof; negative means sky.
    const depth = y - (400 - height(x))
    if (y > 390) return [132, 120, 104]
    if (depth < 0) return [150 + y / 6, 188 + y / 9, 226]
    const window = x % 70 > 10 && x % 70 < 60 && x % 14 > 4 && depth % 26 > 10
    return window ? [224, 214, 170] : [92 + (Math.floor(x / 70) % 3) * 18, 104, 122]
  })
}

/** One page with a line of text. */
export function pdf(title: string): Buffer {
  // The title must be ASCII without brackets or backslashes: it stands in a PDF string, and the
  // stream's length counts characters as bytes.
  const text = `BT /F 24 Tf 72 740 Td (${title}) Tj ET`
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>',
    `<</Length ${text.length}>>stream\n${text}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ]
  let file = '%PDF-1.4\n'
  // Each offset is noted before its object is appended. The first is 9, the length of the header
  // line.
  const places = objects.map((object, index) => {
    const place = file.length
    file += `${index + 1} 0 obj${object}endobj\n`
    return String(place).padStart(10, '0')
  })
  // A PDF reader expects exactly 20 bytes an entry, so the space before the line break must stay.
  const table = places.map((place) => `${place} 00000 n \n`).join('')
  return Buffer.from(
    `${file}xref\n0 6\n0000000000 65535 f \n${table}trailer<</Size 6/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF\n`,
  )
}
