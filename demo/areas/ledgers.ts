export const readers = ['pageE/Statistic/']
